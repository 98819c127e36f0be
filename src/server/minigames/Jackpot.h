#pragma once

#include "protocol/ErrorCodes.h"
#include "protocol/MinigameRecords.h"
#include "server/minigames/JackpotList.h"
#include "server/rooms/Room.h"
#include "server/week/SeasonClock.h"
#include "simulation/score/BowlingScoreBoard.h"

namespace bowling {

class Gifts;
class Tournaments;

/// The jackpot king: two frames with a hundred pins each, on a lane that is the same for everybody all week. A season ends on
/// Thursday, 00:00 UTC, half a week from the end of the map. Then the ten best share the pool.
class Jackpot final : public Room {
public:
    Jackpot(House& house, Tournaments& tournaments, Gifts& gifts);

    bool IsPlaying(int pid) const { return games.contains(pid); }
    /// He has left the lane, or goes elsewhere. Before the first throw he gets back what he has paid.
    void Leave(Player& player);

    /// Now instead of on Thursday. In a step.
    void EndSeason();

    void   Move() override;
    double NextDue() const override { return clock.NextDue(!games.empty()); }
    void   OnSignIn(Player& player) override;
    void   OnSignOut(Player& player) override;

private:
    using Ranks = Dictionary<uint8_t, CJackpotKingTopRankInfoVer2>;

    struct Game {
        BowlingScoreBoard board      = BowlingScoreBoard();
        int               standing   = 0;  // pins
        double            lastAnswer = 0;  // by the house's clock
        bool              hasThrown  = false;
    };
    /// What a player sees of the season. His list is a little behind, so that it moves while he watches.
    struct Look {
        int64_t time  = 0;                                         // that it shows
        double  asked = -std::numeric_limits<double>::infinity();  // when he last did, by the house's clock
        int     steps = 0;                                         // until it shows the present
    };

    // ---- requests
    void OnSeasonInfo(Player& player);
    void OnTopRanking(Player& player);
    void OnJoin(Player& player, uint8_t cost);
    void OnThrow(Player& player, uint8_t fallen);
    void OnLeave(Player& player);

    // ---- a game
    COMMON_ERROR_CODE Refusal(Player& player, EMINI_GAME_COST_TYPE cost);
    void              TakeFee(Player& player, EMINI_GAME_COST_TYPE cost);
    void              GiveBackFee(int pid);
    void              TellJoined(const Player& player, COMMON_ERROR_CODE code) const;
    void              TellRecord(const Player& player) const;
    void              EndGame(Player& player, int score);

    // ---- the season
    void    Open(int number, int64_t start, int64_t end);
    void    CloseSeason();
    void    ReadPlayers();
    int64_t PoolAt(int64_t time) const { return pool + (time - clock.Begins()) / 2; }
    int64_t StartOf(const Look& look, int64_t now) const;
    Look&   LookOf(const Player& player);
    int64_t Watch(Look& look) const;

    // ---- what players see of each other
    Ranks                             RanksAt(const Player& receiver, int64_t time);
    CJackpotKingSeasonHistoryVer2     LastSeason(const Player& receiver);
    const CJackpotKingEntityBaseInfo* FaceOf(int pid);
    CJackpotKingEntityBaseInfo        FaceFor(const Player& receiver, int pid);

    Tournaments& tournaments;
    Gifts&       gifts;

    int                                       season = 0;
    SeasonClock                               clock;
    int64_t                                   pool = 0;  // without what it grows by the clock
    JackpotList                               list;
    std::map<int, Game>                       games;  // by player, as all that follow
    std::map<int, Look>                       looks;
    std::map<int, CJackpotKingEntityBaseInfo> faces;  // of who leads, since the last look at them
    double                                    facesUntil = 0;
};

}  // namespace bowling
