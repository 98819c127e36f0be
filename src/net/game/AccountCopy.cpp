/*
 * Spreads the account records of the server over the managers that own each part. CopyActor takes
 * identity, level and balances; CopyExtras takes clocks, statistics, belongings, goals, purchases
 * and consent. Nothing is kept here: values go straight into singletons, some replacing what was
 * there, others added one by one. The ActorID set by CopyActor is also what TournamentManager
 * compares players with to find the user's own match.
 */
#include "net/game/AccountCopy.h"

#include "core/OptionManager.h"
#include "core/Utility.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "modes/tournament/TournamentManager.h"
#include "protocol/AccountRecords.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/GDPRManager.h"
#include "shop/frame/ShopManager.h"

namespace bowling {

void CopyActor(const CActorInfo& actor, const std::vector<CAchievementInProgress>& listAchievementInProgress) {
    AccountManager& account = *AccountManager::Instance();
    account.ActorID         = actor.m_i32ActorID;
    // Replaces the tickets of all stages at once, so a stage that this record leaves out counts 0
    // afterwards.
    TournamentManager::Instance()->SetRound2Ticket(actor.m_DicTournament2RoundTicketCnt);
    account.SetCountryCode(actor.m_strCountryCode);
    account.SetNationalPlayer(actor.m_bNationalTeamMember);
    JackpotKingUI::RefreshJackpotKingPlayTime = actor.m_dtRefreshJackpotKingPlayTime;

    // The record pairs an id with its progress, but the manager takes two lists. Both are filled
    // in one loop, so that the same position in each belongs to the same achievement.
    std::vector<int> ids, progress;
    for (const CAchievementInProgress& one : listAchievementInProgress) {
        ids.push_back(one.m_i32ID);
        progress.push_back(one.m_i32Progress);
    }
    AchievementManager::Instance()->LoadProgressAchievementList(ids, progress);

    account.Level       = actor.m_i32Level;
    account.Exp         = actor.m_i32Exp;
    // What the record calls gold is the account's Cash.
    account.Cash        = Utility::Measured(actor.m_i64Gold);
    account.Chip        = Utility::Measured(actor.m_i64Chip);  // not SetChip: nobody has won or lost it today
    account.Ticket      = actor.m_i32Ticket;
    account.LadderPoint = actor.m_i32LadderPoint;
}

/// Pins or lanes. Only active ones can be put in use.
static void CopyDesigns(const std::vector<CActorInfo_EquipItemInfo>& designs, void (EquipmentManager::*add)(int),
                        void (EquipmentManager::*use)(int)) {
    // The two member pointers decide between pins and lanes; the collection and the active flag
    // are set through the same calls for both, by the design's number.
    EquipmentManager& mine = *EquipmentManager::Instance();
    for (const CActorInfo_EquipItemInfo& design : designs) {
        (mine.*add)(design.i32ID);
        mine.SetCollectEquipmentCollection(design.i32ID, design.strCollection);
        // Has to come before the design is put in use, or that would be tried while the flag of
        // this record is not yet set.
        mine.SetActiveCollectEquipment(design.i32ID, design.bIsActive);
        if (design.bIsEquip) (mine.*use)(design.i32ID);
    }
}

void CopyExtras(const CActorInfo_Extra& extra) {
    AccountManager&           account    = *AccountManager::Instance();
    AccountRewardManager&     rewards    = *AccountRewardManager::Instance();
    AccountStatisticsManager& statistics = *AccountStatisticsManager::Instance();
    EquipmentManager&         mine       = *EquipmentManager::Instance();

    // ---- balances, clocks, introductions
    account.eFirstPurchaseState       = extra.eFirstPurchaseState;
    account.CanPlayFreeSlotMachine    = extra.bCanPlayFreeSlotMachine;
    account.RemainFreeSlotMachineTime = extra.dtNextFreeSlotMachineTime;
    // Arrives in milliseconds and is kept in seconds. The cast comes before the division, so 1500
    // becomes 1.5 and not 1.
    account.SetRemainCollectTime(static_cast<float>(extra.i32RemainCollectTime) / 1000);
    account.SetRemainStaminaChargeTime(static_cast<float>(extra.i64NextRecoveryRemainTime));
    account.SetInviteFriendCount(extra.i32InviteFriendsCnt);
    account.DailyInviteCnt = extra.i32DailyInviteFriendsCnt;
    // Minutes become seconds: 90 turns into 5400.
    statistics.SetPlayTime(static_cast<float>(extra.i32PlayTimeMin) * 60);
    account.Diamond = extra.i32Diamond;
    account.Stamina = extra.i32Stamina;
    account.SetTutorialCount(extra.i32BeginnerStagePlayCnt, extra.i32TutorialChallengeStagePlayCnt, extra.bIsMathingPlayWin);
    // Options that the record does not mention keep their present value.
    for (const auto& [option, value] : extra.dicActorOption) OptionManager::Instance()->SetOption(option, value);

    // ---- what was received and done
    for (const auto& reward : extra.listRewardInfo)
        rewards.SetRewardInfo(CommonDefine::RewardType(reward.eType), reward.i32RewardCnt);
    // The type is cast straight from the protocol's enumeration to the game's, as with the rewards
    // above, so each pair must keep the same numbering. A new type has to be added to both with
    // the same value.
    for (const auto& reward : extra.listPeriodicRewardInfo)
        rewards.SetPeriodicRewardCount(CommonDefine::PeriodicRewardType(reward.eType), reward.btRewardSeq);
    statistics.SetPlayRecordData(extra.i32StrikeCnt, extra.btStrikeStreak, extra.i32SpareCnt);
    statistics.SetGameRecordData(extra.i32ReBattleCnt, extra.i32WinStreak, extra.i64TotalGainChip);
    // This overload names a game mode: these wins and plays are filed under Tournament, while the
    // call above has none.
    statistics.SetGameRecordData(eGameMode::Tournament, extra.i32TotalWinCnt, extra.i32TotalPlayCnt);
    statistics.SetGameRecordForProfile(extra.listGameRecordForProfile);
    for (const std::string& friendID : extra.listInvitedFbFriends) account.AddInvitedFriend(friendID);

    // ---- things
    int alley = 0;  // without one of his own he must not keep that of the player before him
    for (const auto& interior : extra.listPCInteriorInvInfo) {
        mine.AddInterior(interior.i32InteriorID);
        if (interior.bIsEquip) alley = interior.i32InteriorID;
    }
    // Called once, after the loop, when every interior of the record has been added. If several
    // are marked as equipped the last one wins; if none is, this passes 0.
    mine.ChangeInterior(alley);
    for (const auto& ball : extra.listPCBallInvInfo) {
        // Added first, so that a ball is already among his own when it is put in use.
        mine.AddBall(ball.i32BallID);
        if (ball.bIsEquip) mine.ChangeBall(ball.i32BallID);
    }
    // Pins and lanes arrive in the same kind of record, so one helper serves both, given the
    // matching pair of methods.
    CopyDesigns(extra.listPCPinInvInfo, &EquipmentManager::AddPin, &EquipmentManager::ChangePin);
    CopyDesigns(extra.listPCLaneInvInfo, &EquipmentManager::AddLane, &EquipmentManager::ChangeLane);
    for (const auto& item : extra.listConsumeItemInfo)
        if (item.i32ItemID != 0) account.SetInGameItemCount(CommonDefine::InGameItem(item.i32ItemID), item.i16ItemCount);

    // ---- goals
    AchievementManager::Instance()->LoadCompleteAchievementList(extra.listCompleteAchievementInfo);
    MissionManager::Instance()->SetClearProgress(extra.btCompleteCnt);
    MissionManager::Instance()->SetProgressRefreshTime(static_cast<float>(extra.i32ResetRemainTime));

    // ---- purchases, consent, offers
    ShopManager& shop = *ShopManager::Instance();
    // These products are added to those that the shop already knows, whereas the next line sets a
    // count for each product.
    for (const int product : extra.listOneTimePurchaseInfo) shop.AddOneTimePurchase(product);
    for (const auto& payment : extra.listPaymentHistoryInfo) shop.SetPurchaseCount(payment.i32ProductID, payment.i32PaymentCnt);
    GDPRManager& consent           = *GDPRManager::Instance();
    consent.GDPRState              = extra.bIsCheckedPrivacyPolicy;
    consent.m_isCCPAPrivacyPolicy  = extra.IsCCPAPrivacyPolicy;
    consent.m_isBasicPrivacyPolicy = extra.IsBasicPrivacyPolicy;
    constexpr auto progressive     = ePeriodicRewardType::ePeriodicRewardType_Progressive;
    // The dictionary is keyed by the byte value of the reward type. Without an entry Find gives
    // null, and the reward center is not told anything; an entry of 0 seconds is still passed on.
    if (const int* seconds = extra.dicPeriodicRemainSec.Find(static_cast<uint8_t>(progressive)))
        RewardCenterManager::Instance()->OnUpdateContinuedRewardCenter(*seconds);
    ShopInfoManager& catalogue       = *ShopInfoManager::Instance();
    catalogue.NonPUSale              = extra.bIsNonPU;
    catalogue.RePurchaseBonusEndTime = extra.dtRePurchaseBonusEndTime;
    SubscribeManager& vip            = *SubscribeManager::Instance();
    // Trial and membership are written first, so that BeginDay and UpdateItem run with the new
    // state in place.
    vip.IsTrial                      = extra.VipMemberInfo.IsVipFreeTrial;
    vip.Active                       = extra.VipMemberInfo.IsVipMemberJoin;
    // Compares the new flag with the old one, so it must stand before the assignment below. Only a
    // change from false to true begins a day; if the flag was already true, a repeated copy does
    // not begin it again.
    if (extra.VipMemberInfo.IsVipDailyBonus && !vip.IsTodayReward) vip.BeginDay();  // he had taken yesterday's
    vip.IsTodayReward = extra.VipMemberInfo.IsVipDailyBonus;
    vip.UpdateItem(extra.VipMemberInfo.VipMemberJoinProductID);
}

}  // namespace bowling
