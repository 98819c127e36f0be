// The player's account as it comes with the sign-in, and the profile of an opponent.
#pragma once

#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "protocol/Dictionary.h"
#include "protocol/Enums.h"
#include "protocol/WireUID.h"

namespace bowling {

using engine::DateTime;

// The values are the frame counts themselves, so 0 to 4, 6, 8 and 9 name nothing. When
// CMyMarshaler reads a record and meets such a number in a field of this type, it stops there and
// leaves the remaining fields at their defaults.
NAMED_ENUM(eFrameType, eFrameType_Invalid = -1, eFrameType_5Frame = 5, eFrameType_7Frame = 7, eFrameType_10Frame = 10)
NAMED_ENUM(eRewardType, eRewardType_Invalid = -1, eRewardType_Rate, eRewardType_FacebookLogin, eRewardType_FacebookLikeIt,
           eRewardType_FacebookFeedMsg, eRewardType_InviteFriends_3, eRewardType_InviteFriends_5, eRewardType_InviteFriends_10,
           eRewardType_InviteFriends_20, eRewardType_InviteFriends_30, eRewardType_InviteFriends_40, eRewardType_TwitterLogin,
           eRewardType_Advertisement, eRewardType_Advertisement_CSItem, eRewardType_InviteQuiescenceFriends,
           eRewardType_Advertisement_Diamond, eRewardType_CrossPromotion_1, eRewardType_CrossPromotion_2,
           eRewardType_CrossPromotion_3, eRewardType_TwitterFeed, eRewardType_FirstPurchase_1, eRewardType_FirstPurchase_2,
           eRewardType_FirstPurchase_3, eRewardType_Cnt)
NAMED_ENUM(ePeriodicRewardType, ePeriodicRewardType_Invalid = -1, ePeriodicRewardType_TwitterFeed,
           ePeriodicRewardType_FacebookFeed, ePeriodicRewardType_VideoAD_Offer1, ePeriodicRewardType_VideoAD_Offer2,
           ePeriodicRewardType_Progressive, ePeriodicRewardType_Cnt)
NAMED_ENUM(FIRST_PURCHASE_STATE, None, AlreadyPurchase, BeforeFirstPurchase, AfterFirstPurchase, GainReward, Num)

/// The player's switches that the server keeps; their values are the texts "True" and "False".
enum class eActorOptionType {
    // Counting goes on from here, so the switches run from 0 to 7 and MaxCount is 8.
    // CActorInfo_Extra keys them by uint8_t, where a cast -1 becomes 255.
    INVALID = -1,
    BLOCK_USER_MATCHING_ONLY_FRIEND,
    VIEW_INTERSTITIAL_AD,
    VIEW_VIDEO_AD,
    LOGIN_PUSH_RECV,
    SHOW_ONLINE_STATUS,
    VIEW_TARGETED_ADS,
    CCPA_VIEW_TARGETED_ADS,
    BASIC_VIEW_TARGETED_ADS,
    // A new switch goes right before this one. Put higher up, it would renumber those below it,
    // and the numbers are the keys under which the values are kept.
    MaxCount
};

// Has initializers but no constructor, which keeps it an aggregate. The Record concept in
// Marshaler.h takes aggregates only, so a constructor or a private field would shut this type out
// of the overloads that write and read records.
struct CActorInfo {
    int32_t                      m_i32PID   = 0;
    int32_t                      m_i32Level = 0;
    std::string                  m_strName, m_strCountryCode;
    int32_t                      m_i32Exp = 0, m_i32CurLevelMaxExp = 0;
    int64_t                      m_i64Gold        = 0;  ///< what the game calls cash
    int64_t                      m_i64Chip        = 0;
    int32_t                      m_i32Ticket      = 0;
    int32_t                      m_i32Grade       = 0;
    int32_t                      m_i32LadderPoint = 0;
    int32_t                      m_i32EquipBallID = 0, m_i32EquipPinID = 0;
    bool                         m_bNationalTeamMember = false;
    int32_t                      m_i32PlayTimeMin      = 0;
    DateTime                     m_dtRefreshJackpotKingPlayTime;
    int32_t                      m_i32ActorID = 0;                ///< names the player in tournaments
    // Look a stage up with Find, which gives null when it has no entry. On a dictionary that can
    // be changed, operator[] adds the missing stage with a count of 0, and that entry would then
    // be written with the others.
    Dictionary<int32_t, int16_t> m_DicTournament2RoundTicketCnt;  ///< by tournament stage
};

/// The player's games of 5, 7 or 10 frames.
struct CActorInfo_FrameRecordInfo {
    eFrameType eType       = eFrameType::eFrameType_Invalid;
    float      fAverage    = 0;
    int32_t    i32WonCount = 0, i32PlayCount = 0;
    int32_t    i32BestScore = 0, i32PerfectGameCnt = 0;
};
// These sit in a vector, not in a Dictionary, so nothing here stops the same eType from coming
// twice.
struct CActorInfo_RewardInfo {
    eRewardType eType        = eRewardType::eRewardType_Invalid;
    int32_t     i32RewardCnt = 0;  ///< times received
};
struct CActorInfo_PeriodicRewardInfo {
    ePeriodicRewardType eType       = ePeriodicRewardType::ePeriodicRewardType_Invalid;
    // One byte, so the sequence can reach 255 at most.
    uint8_t             btRewardSeq = 0;  ///< the last one received
};
// CActorInfo names an equipped ball as well, in m_i32EquipBallID. Nothing in these structs keeps
// the two in step, so code that changes one has to see to the other.
struct CActorInfo_BallInfo {
    int32_t i32BallID = 0;
    bool    bIsEquip  = false;
};
/// An owned pin set or lane.
struct CActorInfo_EquipItemInfo {
    int32_t     i32ID     = 0;
    bool        bIsActive = false;  ///< the collection is
    bool        bIsEquip  = false;
    // The position tells the piece and the length tells how many there are: "1101" is a set of
    // four whose third piece is missing.
    std::string strCollection;  ///< "1" for each piece that is there, "0" for each that is missing
};
struct CActorInfo_ConsumeItemInfo {
    int32_t i32ItemID    = 0;
    // Sixteen bits with a sign: the highest count is 32,767.
    int16_t i16ItemCount = 0;
};
struct CActorInfo_PaymentHistory {
    int32_t i32ProductID = 0, i32PaymentCnt = 0;
};
struct CActorInfo_EquipInteriorInfo {
    int32_t i32InteriorID = 0;
    bool    bIsEquip      = false;
};
struct CGameRecordForProfile {
    // The default 0 is WeeklyChallenge, not None. None is -1, which becomes 255 in this byte, so
    // compare after a cast of the enumerator to uint8_t.
    uint8_t btGameMode      = 0;  ///< eGameMode
    int32_t i32TotalPlayCnt = 0, i32TotalWinCnt = 0;
};
struct CVIPMemberInfo {
    bool    IsVipFreeTrial = false, IsVipMemberJoin = false;
    // Starts at -1 rather than 0, so that a record nobody filled does not name product 0.
    int32_t VipMemberJoinProductID = -1;
    bool    IsVipDailyBonus        = false;  ///< today's is still to be had
};

// CMyMarshaler reads a record field by field: a number or text that is not there ends it, and the
// fields after that keep the defaults given here. A missing date or list does not end it by
// itself. A zero can therefore mean that the value never came, not just that it is zero.
struct CActorInfo_Extra {
    int32_t                                    i32Diamond = 0, i32Stamina = 0;
    int64_t                                    i64NextRecoveryRemainTime = 0;  ///< seconds
    int32_t                                    i32InviteFriendsCnt = 0, i32DailyInviteFriendsCnt = 0;
    int32_t                                    i32PlayTimeMin          = 0;
    // Mind the unit, since the other remaining times nearby are in seconds: a minute and a half is
    // 90,000 here but 90 in i32ResetRemainTime. As milliseconds, an int32_t reaches a little under
    // 25 days.
    int32_t                                    i32RemainCollectTime    = 0;  ///< milliseconds
    bool                                       bCanPlayFreeSlotMachine = false;
    DateTime                                   dtNextFreeSlotMachineTime;
    int16_t                                    i16ItemTotalCnt = 0;
    int32_t                                    i32StrikeCnt = 0, i32SpareCnt = 0;
    uint8_t                                    btStrikeStreak   = 0;
    int64_t                                    i64TotalGainChip = 0;
    int32_t                                    i32WinStreak = 0, i32ReBattleCnt = 0;
    uint8_t                                    btCompleteCnt      = 0;  ///< missions of the period
    int32_t                                    i32ResetRemainTime = 0;  ///< seconds until new missions
    int32_t                                    i32TotalWinCnt = 0, i32TotalLoseCnt = 0, i32TotalPlayCnt = 0;  ///< tournaments
    // The values are texts, so test for "True" and not for an empty value. Key 4 with "False"
    // means that SHOW_ONLINE_STATUS is off.
    Dictionary<uint8_t, std::string>           dicActorOption;  ///< by eActorOptionType
    // Each record also carries its own eType, which is Invalid until it is filled. Nothing here
    // ties that type to the field the record sits in.
    CActorInfo_FrameRecordInfo                 c5FrameRecordInfo, c7FrameRecordInfo, c10FrameRecordInfo;
    std::vector<CActorInfo_RewardInfo>         listRewardInfo;
    std::vector<CActorInfo_PeriodicRewardInfo> listPeriodicRewardInfo;
    std::vector<CActorInfo_BallInfo>           listPCBallInvInfo;
    // Both lists share one item type that does not say whether it is a pin set or a lane; only the
    // list tells, so keep them apart.
    std::vector<CActorInfo_EquipItemInfo>      listPCPinInvInfo, listPCLaneInvInfo;
    std::vector<CActorInfo_ConsumeItemInfo>    listConsumeItemInfo;
    std::vector<CActorInfo_PaymentHistory>     listPaymentHistoryInfo;
    // Bare numbers without a count or a state: being in the list is all that an entry says.
    std::vector<int32_t>                       listCompleteAchievementInfo, listOneTimePurchaseInfo;
    std::vector<std::string>                   listInvitedFbFriends;
    int32_t                                    i32BeginnerStagePlayCnt = 0, i32TutorialChallengeStagePlayCnt = 0;
    bool                                       bIsMathingPlayWin      = false;  ///< the tutorial match was won
    int32_t                                    i32LastChallengeSagaID = 0, i32TotalChallengeSagaStarCnt = 0;
    std::vector<CGameRecordForProfile>         listGameRecordForProfile;
    std::vector<CActorInfo_EquipInteriorInfo>  listPCInteriorInvInfo;
    // None is 0, so an untouched record and a value-initialized state agree.
    FIRST_PURCHASE_STATE                       eFirstPurchaseState     = FIRST_PURCHASE_STATE::None;
    bool                                       bIsCheckedPrivacyPolicy = false;
    // Key 2 with 600 gives VideoAD_Offer1 ten minutes. A key that is absent differs from one that
    // holds 0: Find returns null for the first and a pointer to 0 for the second.
    Dictionary<uint8_t, int32_t>               dicPeriodicRemainSec;  ///< by ePeriodicRewardType
    bool                                       bIsNonPU = false;      ///< never paid
    DateTime                                   dtRePurchaseBonusEndTime;
    CVIPMemberInfo                             VipMemberInfo;
    bool                                       IsCCPAPrivacyPolicy = false, IsBasicPrivacyPolicy = false;
};

// Pairs an id with how far it has come, whereas listCompleteAchievementInfo in CActorInfo_Extra
// holds numbers alone.
struct CAchievementInProgress {
    int32_t m_i32ID = 0, m_i32Progress = 0;
};

// Shares many fields with CActorInfo but no base type, so a field added to one does not appear in
// the other.
struct CActorInfo_Opponent {
    int32_t     m_i32PID = 0;
    // When this record is read, a WireUID that is not there ends it just as a missing number does,
    // and what follows stays at its defaults.
    WireUID     m_strUID;
    std::string m_strFacebookUID;
    bool        m_bIsSwitchAccount = false;  ///< signed in to the social network
    std::string m_strNickName;
    int32_t     m_i32Level = 0;
    std::string m_strCountryCode;
    // The percentage is a stored number and is not worked out from the two counts, so changing a
    // count leaves it as it was.
    int32_t     m_i32GameCount_Won = 0, m_i32GameCount_Total = 0, m_i32WinPercentage = 0;
    int32_t     m_i32WinStreak        = 0;  ///< the best one
    int32_t     m_i32LocalWinStreak   = 0;
    int64_t     m_i64TotalGainChip    = 0;
    int32_t     m_i32Exp              = 0;
    int64_t     m_i64Chip             = 0;
    uint8_t     m_byteRankingTier     = 0;
    int32_t     m_i32Ranking          = 0;
    int64_t     m_i64Score            = 0;
    uint8_t     m_btActorType         = 0;  ///< 1: played by the server
    int32_t     m_i32EquipPinID       = 0;
    bool        m_bNationalTeamMember = false;
    int32_t     m_i32MainLeagueID = 0, m_i32SubLeagueID = 0;
    int32_t     m_i32ActorID = 0;
};

}  // namespace bowling
