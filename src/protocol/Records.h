// Names of all that messages carry, for headers that only pass it on.
#pragma once

#include <cstdint>

namespace engine {
// Declares the carried types without defining them, so that a header can name them in references,
// pointers and function signatures without including the record headers. Code that creates, copies
// or looks into one still needs its full definition.
class DateTime;
}

namespace bowling {

using engine::DateTime;
template <class Key, class Value>
class Dictionary;

// An enum declared ahead must repeat the underlying type of its definition, or the two do not
// compile together.
enum class EABTEST_TYPE : int32_t;
enum class ECHALLENGESAGA_ROUND_TPYE : int32_t;
enum class ECHANGE_SERVER_TYPE : int32_t;
enum class ENORVA_GROUP_TYPE : int32_t;
// With no type given, a scoped enum is an int; its definition must agree with that.
enum class EMINI_GAME_COST_TYPE;
enum class EWIN_TYPE : int32_t;
enum class RankingListResultType : int32_t;
enum class RankingType : int32_t;
enum class RewardType : int32_t;
enum class RouletteResultType : int32_t;
enum class eLaneEndType;

// The keyword should match the definition: Microsoft's compiler puts struct or class into linker
// names, so a mismatch can end in unresolved symbols.
struct CAchievementInProgress;
struct CActorInfo;
struct CActorInfo_Extra;
struct CActorInfo_Opponent;
struct CBowlingVector;
struct CCashShopEventInfo;
struct CCollisionObstacle;
struct CEquipBallInfo;
struct CEquipInteriorInfo;
struct CEquipLaneInfo;
struct CEquipPinInfo;
struct CFriendInfo;
struct CFriendInfo_BattleData;
struct CGameRecordForProfile;
struct CGiftBoxHistory;
struct CGiftBoxInfo;
struct CJackpotKingSeasonHistory;
struct CJackpotKingSeasonHistoryVer2;
struct CJackpotKingTopRankInfo;
struct CJackpotKingTopRankInfoVer2;
struct CNetHiLowDelearPlayInfo;
struct CNetHiLowGamblerPlayInfo;
struct CNetWeeklyChallenge;
struct CNetWeeklyChallengeFriendState;
struct CNetWeeklyChallengeState;
struct CNewBowlingVector;
struct COmniataJackpotKing;
struct COmniataTournament;
struct CPCFriendBattleStatistics_CS;
struct CPCNormalBattleStatistics_CS;
struct CPCWeeklyChallengeStatistics_CS;
struct CRankingInfo;
struct CRankingUserData;
struct CRankingUserHistory;
struct CReward;
struct CSearchPlayerInfo;
struct CSendOnLineFriendInfo;
struct CTournamentBaseEntry;
struct CTournamentMatchHistory;
struct CUserMatchingInfo;
struct RankingSeasonInfo;
struct WireUID;

}  // namespace bowling
