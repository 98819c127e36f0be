// Everything that a player has, as numbers. A room that has to remember one more number adds a name here, and nothing else.
#pragma once

#include "protocol/Enums.h"
#include "server/store/Database.h"

namespace bowling {

/// Stored by their names, so their order is free but the names are for good. Some exist once for each id: which one it is stands
/// behind it. Times are Unix seconds.
NAMED_ENUM(Value, Level, Exp, Chips, Cash, Tickets, Diamonds, Hearts, HeartTime,  //
           Ball, Pin, PinPieces, Lane, LanePieces, Alley, Worn, Item,             //
           Option, Reward, PeriodicReward, PeriodicTime, Purchase, FirstPurchase, FreeSpinTime, CollectTime, Played,
           Won,                                               // by eGameMode
           Games, GamesWon, Points, BestScore, PerfectGames,  // by the number of frames
           Frames, FramePoints,                               // by StageType: what he shows the house's people of himself
           WinStreak, BestWinStreak, ChipsWon, Rematches, Strikes, Spares, BestStrikes, PlayTime, BeginnerGames, BeginnerWins,
           MissionsDone, MissionTime, FirstChallenge, Achievement, TournamentTicket, JackpotTime, JackpotAdvert, AttendanceDay,
           AttendanceDate, AttendancePaid, RewardToday, RewardDay,  // the last two by RewardType: what is counted by the day
           Deed, LastGameDay,                // by AchievementType: what nothing else here counts; and the day of a game
           HiLoStake, HiLoStep, HiLoNumber,  // the open game of hi-lo
           RushChance, RushRefill,           // runs left, by EMINI_GAME_COST_TYPE, and when there are new ones
           Seen, Greeted, HouseGames,        // when he last came or went; the day on which friends of the house began something
           Invited, Woken,                   // by person of the network, when
           Member, MemberUntil, MemberTrial, MemberBonus,
           MemberOver,  // the product, the day of the last bonus, the end he has been told of
           Lent,        // balls that go when the membership ends
           BonusUntil,  // who buys again before gets something on top
           NoChance,    // not 0: he is kept away from games of chance; his client hears of it at the next sign-in
           Ban)

/// What an Option says; 0 until he has said something.
constexpr int OptionOn = 1, OptionOff = 2;

/// One player's values. Those that are not there are 0.
class Values {
public:
    using Key = std::pair<Value, int>;

    static constexpr int FirstChips = 10'000;  ///< of a new player

    static void Prepare(Database& database);
    /// None if the storage failed.
    static std::optional<Values> Read(Database& database, int pid);

    int64_t Get(Value value, int id = 0) const;
    /// False if it could not be stored.
    bool Set(Database& database, int pid, Value value, int id, int64_t number);

    /// All of one kind, by their ids.
    std::map<int, int64_t> Of(Value value) const;

private:
    std::map<Key, int64_t> numbers;
};

}  // namespace bowling
