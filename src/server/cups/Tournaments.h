/*
 * Declares the room between the players and the cups: requests arrive at the private handlers,
 * CupOf finds the cup of a player, and money moves through TakeFee, GiveBackFee, ForgetFee and
 * Pay. Joining first takes a player out of the cup he is in, so he has one unfinished cup at most.
 */
#pragma once

#include "server/cups/Cup.h"

namespace bowling {

/// Sells places in cups, and pays the prizes.
class Tournaments final : public Room {
public:
    Tournaments(House& house, Matches& matches);

    /// He goes elsewhere, out of a cup or any match.
    void Leave(Player& player);
    bool Has(int pid) const { return CupOf(pid) != nullptr; }

    void   Move() override;
    double NextDue() const override;
    void   OnSignOut(Player& player) override { Leave(player); }

private:
    void OnJoin(Player& player, int32_t stage, uint8_t round);
    void OnLeave(Player& player, int32_t match, bool isForGood);
    void OnThrow(Player& player);
    void OnBallPath(Player& player, int16_t time, const CNewBowlingVector& place);
    void OnPinPath(Player& player, int16_t time, const std::vector<CBowlingVector>& pins);
    void OnScore(Player& player, uint8_t, const std::vector<bool>& standing, bool isGutter);

    Cup*        CupOf(int pid) const;
    Cup&        OpenCup(const Cup::Stage& stage, int round);
    bool        TakeFee(Player& player, const TournamentStageInfo& stage, int round);
    void        GiveBackFee(int pid);
    void        ForgetFee(int pid);
    Cup::Prizes Pay(const Cup& cup, EWIN_TYPE how, int champion, int runnerUp);

    Matches&                          matches;
    // Owns the cups. What CupOf and OpenCup hand out holds only until Move erases the finished
    // ones.
    std::vector<std::unique_ptr<Cup>> cups;
};

}  // namespace bowling
