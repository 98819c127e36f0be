#pragma once

#include "server/matches/Matches.h"

namespace bowling {

/// Challenges between players who know each other. An accepted one becomes a match like any other.
class FriendBattles final : public Room {
public:
    FriendBattles(House& house, Matches& matches);

    void   Move() override;
    double NextDue() const override;
    void   OnSignOut(Player& player) override { Withdraw(player); }

private:
    struct Challenge {
        int    from, to, stage;
        double until;
    };
    using Challenges = std::vector<Challenge>;

    void OnChallenge(Player& player, const WireUID& uid, int32_t pid, int32_t stage, bool isFriend);
    void OnCancel(Player& player, const WireUID& uid, int32_t stage);
    void OnAccept(Player& player, const WireUID& uid, int32_t stage);
    void OnRefuse(Player& player, const WireUID& uid, int32_t server, int32_t stage);

    /// Takes out the challenge between the two; none if there is none.
    std::optional<Challenge> Take(int from, int to);
    /// Everything that he has to do with ends.
    void Withdraw(Player& player);
    void TellWithdrawn(const Challenge& challenge);

    Matches&   matches;
    Challenges open;
};

}  // namespace bowling
