// Rankings: their seasons, places and lists, and the statistics that close a game.
#pragma once

#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "protocol/Reward.h"
#include "protocol/WireUID.h"

namespace bowling {

using engine::DateTime;
using engine::TimeSpan;

// Holds the plain data of seasons, places, list rows and game statistics. The records that travel
// have no wire format of their own: WithFields finds their fields, and the declared order is the
// order of the bytes. Moving, adding or retyping a field thus changes the protocol, and both ends
// must change together. The number of fields must also have a SPLIT line in RecordFields.h.
NAMED_ENUM(RankingType, None = -1, Single, Friend, Global, Country, League, BowlingRush, Tournament, Max)
NAMED_ENUM(RankingState, None, Started, Unregistered, EndOf, End, Preparation, DuringReset)
NAMED_ENUM(RankingListResultType, None, Successed, NotFoundRankingServer, RangeOver, WillNotStarted, ZeroRows)
NAMED_ENUM(RankingStageType, Invalid = -1, Normal, Cnt)

/// Single rankings exist once for each; it travels in one byte beside the record.
enum class ESCORE_TYPE { BestScore = 1, ClearStage, Num };

struct RankingSeasonInfo {
    // Single is 0, so this record starts as a valid type, while the others here that hold a
    // RankingType start at None, which is -1.
    RankingType Type         = RankingType::Single;
    int32_t     SeasonNumber = 0;
    DateTime    StartDate, EndDate;
    // Counted from the moment it was filled in, so it goes stale while the record is kept; EndDate
    // does not.
    TimeSpan    timeSpan;             ///< left until the end
    int16_t     RewardFreeSet   = 0;  ///< the set of ranking rewards that applies
    int64_t     RegistUserCount = 0;
};

/// The player's own place in a ranking.
struct CRankingInfo {
    RankingType  Type    = RankingType::None;
    RankingState State   = RankingState::None;
    uint8_t      Tier    = 0;
    int64_t      Score   = 0;
    int32_t      Ranking = 0;
    CReward      TierReward, RankingReward;
    int32_t      i32MainLeagueID = 0, i32SubLeagueID = 0;
    DateTime     ClearTime;  ///< when the score was made
    int32_t      TotalGame = 0, TotalWin = 0;
};

/// One row of a ranking list.
struct CRankingUserData {
    // The record has 16 fields, for which WithFields has a line; a 17th would stop the build until
    // a line for 17 is added.
    int32_t     UserPID = 0;
    WireUID     UserUID;
    std::string CountryCode, Nick;
    uint8_t     Tier    = 0;
    int32_t     Ranking = 0;
    int64_t     Score = 0, Score_Stage1 = 0, Score_Stage2 = 0;
    std::string FacebookUID;
    int32_t     TotalGame = 0, TotalWin = 0, TopWinStreak = 0;
    int16_t     Level = 0;
    int32_t     Exp   = 0;
    DateTime    ClearTime;
};

/// How a player ended the last season.
struct CRankingUserHistory {
    RankingType Type         = RankingType::None;
    int32_t     SeasonNumber = 0;
    int32_t     UserPID      = 0;
    WireUID     UserUID;
    int32_t     Ranking = 0;
    int64_t     Score   = 0;
    CReward     RankingReward;
    // A number, not a flag: as a bool, any value but 0 would be read as true and the difference
    // between 1 and 2 would be lost.
    uint8_t     Recved                 = 0;
    bool        IsNationalTeamMember   = false;
    int32_t     i32NationalTeamRanking = 0;
    int32_t     i32LeagueID = 0, i32LeagueSubID = 0;
    int16_t     i16Level     = 0;
    int32_t     i32TotalGame = 0, i32TotalWin = 0;
    std::string CountryCode, Nick, FacebookUID;
};

// Has the same field types in the same order as CPCFriendBattleStatistics_CS. The bytes carry no
// type, so a mix-up of the two would be read without an error.
struct CPCWeeklyChallengeStatistics_CS {
    int32_t i32PlayCnt = 0, i32ClearCnt = 0;
    int32_t i32StageID = 0;
};
struct CPCFriendBattleStatistics_CS {
    int32_t i32PlayCnt = 0, i32WinCnt = 0;
    int32_t i32StageID = 0;
};
// Five numbers where the other two statistics have three, so it cannot stand in for them on the
// wire.
struct CPCNormalBattleStatistics_CS {
    int32_t i32TotalPlayCnt = 0, i32TotalWinCnt = 0;
    int32_t i32PlayCntWithAI = 0, i32WinCntToAI = 0;
    int32_t i32StageID = 0;
};

// The rest travels in no message.
struct CPCStatistics_CS {
    int32_t i32StageID = 0;
};
struct CRankingInfoByAI {
    int32_t PID             = 0;
    uint8_t Tier            = 0;
    int64_t Score           = 0;
    int32_t Ranking         = 0;
    int32_t i32MainLeagueID = 0, i32SubLeagueID = 0;
};
struct RankingMyLeague {
    int32_t              i32LeagueMainID = 0, i32LeagueSubID = 0;
    std::vector<int32_t> listUserPID;
};
struct CNationalTeamMemberInfo {
    int32_t     SeasonNumber = 0;
    // Wider than the 32-bit Ranking of the other records here; copying it into one of those
    // narrows it.
    int64_t     Ranking      = 0;
    int32_t     PID          = 0;
    WireUID     UID;
    std::string NickName;
    int64_t     Score = 0;
    std::string CountryCode;
};
struct CRankingScoreInfo {
    RankingType eType  = RankingType::None;
    int32_t     i32PID = 0;
    WireUID     strUID;
    std::string strCountryCode, strNickName;
    int64_t     i64Score = 0;
    std::string strFacebookUID;
    int16_t     i16Level = 0;
    int32_t     i32Exp   = 0;
    DateTime    dtClearTime;
    bool        bViewReward = false;
};
// Its fields are spread over a base and a derived struct, which a structured binding cannot split.
// WithFields therefore cannot take it, and it would have to be flattened before it could travel as
// a record.
struct CNewRankingScoreInfo : CRankingScoreInfo {
    // The same number as ESCORE_TYPE::BestScore, but kept as a plain byte, so a cast is needed
    // between the two.
    uint8_t btScoreType = 1;
    int32_t i32GameDBID = 0;
};

}  // namespace bowling
