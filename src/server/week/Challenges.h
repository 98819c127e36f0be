#pragma once

#include "protocol/ErrorCodes.h"
#include "protocol/TournamentRecords.h"
#include "server/matches/Matches.h"
#include "server/week/SeasonClock.h"

namespace bowling {

/// How far somebody has come this week.
struct Climb {
    int     cleared = 0;
    int64_t score   = 0;  ///< the best scores of all challenges together
    int64_t time    = 0;  ///< of the last one that was cleared
};

/// The weekly challenge: its map, and how far everybody has come on it. A week ends on Monday, 00:00 UTC: then nobody begins a
/// game any more, those that run still count, and after them the next week opens.
class Challenges final : public Room {
public:
    Challenges(House& house, Matches& matches);

    int     Week() const { return week; }              ///< counted, from 1
    int64_t Begins() const { return clock.Begins(); }  ///< in Unix seconds
    int64_t Ends() const { return clock.Ends(); }
    int64_t SecondsLeft() const { return clock.SecondsLeft(); }
    Climb   ClimbOf(int pid) const;
    /// What he has won last week and not taken from the map; only the first who asks hears of it. In a step.
    std::vector<CReward> TakeLeftGifts(int pid) const;

    /// He has cleared one more; his game's result goes out after this.
    std::function<void(Player&)> OnClimb = [](Player&) {};
    /// In the step that ends the week.
    std::function<void()> OnWeekEnd = [] {};
    /// He has got the map of the next week.
    std::function<void(Player&)> OnNextWeek = [](Player&) {};

    /// Now instead of on Monday. In a step.
    void EndWeek();

    void   Move() override;
    double NextDue() const override { return untold.empty() ? clock.NextDue(IsPlayed()) : house.Now(); }
    void   OnSignIn(Player& player) override;

private:
    COMMON_ERROR_CODE OnJoin(Player& player, LaneGame& game);
    void              OnGameEnd(Player& player, const LaneGame& game, const Bowler& bowler, bool isPlayedToTheEnd);
    void              OnGift(Player& player, int32_t challenge);
    bool              IsPlayed() const { return !matches.PlayersOf(eGameMode::WeeklyChallenge).empty(); }
    void              Open(int number, int64_t start, int64_t end);
    void              CloseWeek();
    void              SendHome(int pid);
    void              TellSome();
    void              TellMap(const Player& player);
    void              TellProgress(const Player& player);

    Matches&                         matches;
    std::vector<CNetWeeklyChallenge> map;
    std::vector<int>                 untold;  // who has not got it yet
    int                              week = 0;
    SeasonClock                      clock;
};

}  // namespace bowling
