#pragma once

#include "server/friends/Friends.h"

namespace bowling {

/// Challenges between players who know each other. An accepted one becomes a match like any other. A player who was away hears at
/// his next sign-in which friend wanted to play last.
class FriendBattles final : public Room {
public:
    FriendBattles(House& house, Matches& matches, Friends& friends);

    /// One friend has wanted to play with another one, who is away.
    void Miss(int pid, int other, int stage);

    void   Move() override;
    double NextDue() const override;
    void   OnSignIn(Player& player) override { TellMissed(player); }
    void   OnSignOut(Player& player) override { Withdraw(player); }

    /// Nobody hears of challenges while he plays for the jackpot.
    std::function<bool(int pid)> PlaysForJackpot = [](int) { return false; };
    /// Nor from the first look at the bracket to the last.
    std::function<bool(int pid)> IsInCup = [](int) { return false; };

private:
    struct Challenge {
        int    from, to, stage;
        double until;
    };
    using Challenges = std::vector<Challenge>;

    void OnChallenge(Player& player, const WireUID& uid, int32_t pid, int32_t stage, bool isFriend);
    void Tell(const Challenge& challenge);
    void TellMissed(const Player& player);
    void OnHouseChallenge(Player& player, const HousePerson& person, const StageInfo& stage);
    /// Whatever the two have asked each other is answered with that.
    void Begin(Player& one, Player& other, const std::shared_ptr<StageInfo>& stage);
    void BeginWithHouse(const Challenge& challenge);
    void OnCancel(Player& player, const WireUID& uid, int32_t stage);
    void OnAccept(Player& player, const WireUID& uid, int32_t stage);
    void OnRefuse(Player& player, const WireUID& uid, int32_t server, int32_t stage);

    /// Takes out the challenge between the two; none if there is none.
    std::optional<Challenge> Take(int from, int to);
    /// Everything that he has to do with ends.
    void Withdraw(Player& player);
    void TellWithdrawn(const Challenge& challenge);

    Matches&   matches;
    Friends&   friends;
    Challenges open;
};

}  // namespace bowling
