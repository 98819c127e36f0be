// Jackpot king, hi-lo, roulette, and the timed offers of the cash shop.
#pragma once

#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "protocol/Enums.h"
#include "protocol/WireUID.h"

namespace bowling {

using engine::DateTime;

NAMED_ENUM(RouletteResultType, None, Successed, NotFound_SubtractingTheCount, LackOfCount, NotFound_RewardInfo,
           Inability_Sbtraction, Payment_Failure)

/// Who holds a rank of the jackpot king.
struct CJackpotKingEntityBaseInfo {
    int32_t     i32PID = 0;
    WireUID     strUID;
    std::string strFacebookUID, strName;
    int16_t     i16Level = 0;
    std::string strCountryCode;
    int32_t     i32GameDBID = 0;
};
struct CJackpotKingTopRankInfoVer2 {
    int16_t                    i16BestScore = 0, i16PlayCnt = 0;
    int64_t                    i64RewardPrize = 0;
    CJackpotKingEntityBaseInfo cTopRanker;
    int32_t                    i32TopRankerCnt = 0;  ///< players who share the rank
};
struct CJackpotKingTopRankerHistory {
    int32_t                    i32Rank      = 0;
    int16_t                    i16BestScore = 0, i16PlayCnt = 0;
    DateTime                   dtClearTime;
    int64_t                    i64RewardPrize = 0;
    CJackpotKingEntityBaseInfo cTopRanker;
};
struct CJackpotKingSeasonHistoryVer2 {
    std::vector<CJackpotKingTopRankerHistory> listTopRankers;
    int64_t                                   i64TotalPrize = 0;
};
struct COmniataJackpotKing {
    int32_t i32EntryFee = 0;
};

// The older forms of the above; the client listens to none of them.
struct CJackpotKingTopRankInfo {
    int16_t                    i16BestScore = 0, i16PlayCnt = 0;
    int32_t                    i32TotalTopRankerCnt = 0;
    CJackpotKingEntityBaseInfo cTopRanker;
    int64_t                    i64TotalPrize = 0;
};
struct CJackpotKingSeasonHistory {
    std::vector<CJackpotKingEntityBaseInfo> listTopRankers;
    int32_t                                 i32TotalTopRankerCnt = 0;
    int16_t                                 i16BestScore = 0, i16PlayCnt = 0;
    int64_t                                 i64RewardPrize = 0;
};
struct CJackpotKingRecordInfo {
    int32_t i32PID   = 0;
    int16_t i16Score = 0, i16PlayCnt = 0;
};
struct CJackpotKingRecordInfoVer2 {
    int32_t i32PID   = 0;
    int16_t i16Score = 0, i16PlayCnt = 0;
    bool    bIsBGroup = false;
};

struct CNetHiLowDelearPlayInfo {
    uint8_t btCurSectionID = 0, btCurPlayStepNo = 0;
    int32_t i32DealerCardNo = 0;
};
struct CNetHiLowGamblerPlayInfo {
    uint8_t btCurSectionID = 0, btCurPlayStepNo = 0;
    int32_t i32GamblerCardNo = 0;
    bool    bGamblerWin      = false;
};

/// A product of the cash shop that is on offer for a while.
struct CCashShopEventInfo {
    int32_t  i32ProductID = 0;
    DateTime dtStartTime, dtEndTime;
};

}  // namespace bowling
