/*
 * Asks the server for rewards and, once it has paid, updates the player's things, the listeners,
 * the statistics and the popups. Some requests first keep in members what their answer will not
 * bring, such as the advert's placement or the listener, and the handlers bound in Listen read
 * them later. There is one placement for both kinds of payment, that of the latest request which
 * set it. Both payment handlers lift the touch defence first, stop with an error if refused, and
 * add the thing before they open a popup.
 */
#include "net/game/RewardTopic.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/text/Format.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "net/game/Sending.h"
#include "protocol/ErrorCodes.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/ABTestManager.h"
#include "services/GameZephyn.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using Reason = CommonDefine::RewardType;
using Cost   = CommonDefine::RewardCostType;

void RewardTopic::CollectChipReq(CommonDefine::CollectType collectType) { Send(&C2GS::CollectChipReq, collectType); }
void RewardTopic::PeriodicRewardReq(CommonDefine::PeriodicRewardType type, const std::string& strAdPos,
                                    const Action<CommonDefine::PeriodicRewardType>& paid) {
    // Both members are set before the request goes out, because OnNotifyPayPeriodicReward works
    // with them.
    m_strAdPos                = strAdPos;
    m_notifyPayPeriodicReward = paid;
    Send(&C2GS::PeriodicRewardReq, type);
}
void RewardTopic::NotifyADReward(int i32Type, const std::string& strAdPos) {
    // Read again when the payment arrives: TellVideo reports it, and ShowRewardPopup decides by it
    // whether to offer another video.
    m_strAdPos = strAdPos;
    Send(&C2GS::NotifyADReward, i32Type);
}
void RewardTopic::NotifyAchievement(CommonDefine::AchievementType type) { Send(&C2GS::NotifyAchievement, type); }
void RewardTopic::WeeklyChallengeRewardReq(int i32ChallengeID) { Send(&C2GS::WeeklyChallengeRewardReq, i32ChallengeID); }
void RewardTopic::VIPDailyBonusReq(int productID, bool isDailyBonus, const Action<>& answered) {
    // The kept listener also marks that an answer is still awaited. The handler of the answer
    // shows an error only while it is set.
    m_vipDailyBonusAck = answered;
    Send(&C2GS::VIPDailyBonusReq, productID, isDailyBonus);
}

void RewardTopic::NotifyOfferwallClick(uint8_t btProvider) { Send(&C2GS::NotifyOfferwallClick, btProvider); }
void RewardTopic::RewardFyberReq(const std::string& transationID, int itemCnt) {
    // The kind is always cash here, and only the transaction and the count vary.
    Send(&C2GS::RewardFyberReq, transationID, RewardType::Cash, 0, itemCnt);
}

// If the configuration says no, nothing is sent and the caller does not learn of it, so nobody may
// count on an answer.
void RewardTopic::NotifyFacebookLikeIt() {
    if (ShardConfigInfo::Instance()->CanRecvFacebookLikeReward()) Send(&C2GS::NotifyFacebookLikeIt);
}
void RewardTopic::NotifyFacebookFeedMsg() {
    if (ShardConfigInfo::Instance()->CanRecvFacebookFeedReward()) Send(&C2GS::NotifyFacebookFeedMsg);
}
void RewardTopic::NotifyTwitterLogin() {
    if (ShardConfigInfo::Instance()->CanRecvReward()) Send(&C2GS::NotifyTwitterLogin);
}
void RewardTopic::NotifyTwitterFeedMsg(uint8_t btFeedType) { Send(&C2GS::NotifyTwitterFeedMsg, btFeedType); }
void RewardTopic::NotifyStoreRate() {
    if (ShardConfigInfo::Instance()->CanRecvReward()) Send(&C2GS::NotifyStoreRate);
}

// ---- what the server says ------------------------------------------------------------------------------------------

void RewardTopic::TellVideo(Cost costType, int itemID, int count) const {
    // Only items and balls are reported with their number; for other kinds it is left empty.
    const bool        hasItem = costType == Cost::ConsumeItem || costType == Cost::Ball;
    // Three kinds have names of their own in the statistics. Two of Stamina, for example, are
    // reported as "Heart" with a count of 2 and no item.
    const std::string name    = costType == Cost::Gold          ? "Cash"
                                : costType == Cost::ConsumeItem ? "Item"
                                : costType == Cost::Stamina     ? "Heart"
                                                                : NameOf(costType);
    GameZephyn::Instance()->EventVideoAds(m_strAdPos, count, name, hasItem ? std::to_string(itemID) : "", "get_reward");
}

/// The server adds the balances itself.
static void AddThing(Cost costType, int itemID, int count) {
    // The count plays no part for a ball, while an item with a count of 3 is added three times
    // over.
    if (costType == Cost::Ball) EquipmentManager::Instance()->AddBall(itemID);
    if (costType == Cost::ConsumeItem) AccountManager::Instance()->AddInGameItemCount(CommonDefine::InGameItem(itemID), count);
}

void RewardTopic::OnNotifyPayReward(bool bResult, int32_t nErrorCode, uint8_t btRewardType, uint8_t btRewardCostType,
                                    int32_t nItemID, int32_t nCount) {
    // Comes before the result is looked at, so that a refusal lifts the touch defence too.
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    if (!bResult) return ShowError(nErrorCode);
    const auto reason   = Reason(btRewardType);
    auto       costType = Cost(btRewardCostType);
    // Reported before a substitute is looked up, so the statistics get the kind and count that the
    // server sent.
    if (AccountRewardManager::IsAdvert(reason)) TellVideo(costType, nItemID, nCount);

    // Without a count the player has the thing already, and gets something else if the tables know what.
    const auto instead = nCount == 0 ? EquipmentInfoManager::Instance()->GetItemSubstituteInfo(nItemID) : nullptr;
    // Say item 12 comes with a count of 0 and the table gives Gold and 500. Then the kind becomes
    // Gold, the count 500 and the number 4, and everything below works with these. If the
    // substitute is a ball, the number stays 12.
    if (instead) {
        constexpr int itemOfSubstitutes = 4;

        costType = instead->CostType;
        nCount   = instead->CostCount;
        if (costType != Cost::Ball) nItemID = itemOfSubstitutes;
    }
    // If the count is still 0, nothing is added, but the steps below run all the same and pass the
    // 0 on.
    if (nCount != 0) AddThing(costType, nItemID, nCount);
    // Has to come before the popup, because ShowRewardPopup asks the same manager whether another
    // reward is left.
    AccountRewardManager::Instance()->Reward(reason);
    // The packs from 19 to 21, both ends included, open no popup here. The listeners on the next
    // line hear of them like of the others.
    if (reason < Reason::FreePack_19 || reason > Reason::FreePack_21) ShowRewardPopup(reason, costType, nItemID, nCount);
    m_notifyPayReward(reason, costType, nItemID, nCount);
}

void RewardTopic::ShowRewardPopup(Reason reason, Cost costType, int nItemID, int nCount) const {
    if (!ShardConfigInfo::Instance()->IsRewardPossible(reason)) return;
    // After a match any kind of reward may be offered again, in the reward centre only Chip and
    // Diamond. Gold paid there gets the plain popup, even if an advert is left and the test group
    // allows a second one.
    const bool isOfferedAgain =
        m_strAdPos == "Game_Result" || (m_strAdPos == "reward_center" && (costType == Cost::Chip || costType == Cost::Diamond));
    const bool isLeft = AccountRewardManager::Instance()->IsRewardPossible(reason);  // there is one more today
    if (AccountRewardManager::IsAdvert(reason) && isOfferedAgain && isLeft && ABTestManager::Instance()->GetOneOnOneResultAds())
        PopupUI::OpenPopupWatchVideo(costType, nCount, nItemID, m_strAdPos);
    else
        PopupUI::OpenRewardPopup(costType, nCount, nItemID);
}

void RewardTopic::OnNotifyPayPeriodicReward(bool bResult, int32_t nErrorCode, uint8_t btRewardType, uint8_t btRewardCostType,
                                            int32_t nItemID, int32_t nCount, uint8_t btRewardSeq, int32_t nRemainTime) {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    if (!bResult) {
        // Having had all the rewards gets the title of a notice, and other refusals get that of an
        // error.
        const bool isUsedUp =
            COMMON_ERROR_CODE(nErrorCode) == COMMON_ERROR_CODE::ERROR_PERIODIC_REWARD_ALREADY_RECEIVED_ALL_REWARD;
        return ShowError(nErrorCode, isUsedUp ? "PanelPopupFail_Notice" : "Error_Title");
    }
    const auto type     = CommonDefine::PeriodicRewardType(btRewardType);
    const auto costType = Cost(btRewardCostType);
    // An empty placement means that no advert belongs to this reward, so the statistics hear
    // nothing.
    if (!m_strAdPos.empty()) TellVideo(costType, nItemID, nCount);
    AddThing(costType, nItemID, nCount);
    // The count is taken from the server's message and not counted up here.
    AccountRewardManager::Instance()->SetPeriodicRewardCount(type, btRewardSeq);
    m_notifyPayPeriodicReward(type);
    // Emptied after the call, so a later payment does not reach this listener. After a refusal it
    // stays until the next request replaces it.
    m_notifyPayPeriodicReward = {};
    if (type == CommonDefine::PeriodicRewardType::ePeriodicRewardType_Progressive)
        RewardCenterManager::Instance()->OnUpdateContinuedRewardCenter(nRemainTime);
    PopupUI::OpenRewardPopup(costType, nCount, nItemID);
}

void RewardTopic::Listen(OrventoGS2C::Stub& server) {
    // ---- paid
    server.NotifyPayReward.Bind(this, &RewardTopic::OnNotifyPayReward);
    server.NotifyPayPeriodicReward.Bind(this, &RewardTopic::OnNotifyPayPeriodicReward);
    // Set directly and not through Bind, so it returns its own result: false if nothing was paid,
    // and then nothing changes.
    server.CollectChipAck = [this](HostId, const RmiContext&, bool isPaid, int32_t) {
        if (!isPaid) return false;
        // IsInCollectTime has to be asked before the next line sets the remaining time anew, or
        // the answer would be about the new wait.
        AchievementManager::Instance()->CollectChip(!AccountManager::Instance()->IsInCollectTime());
        AccountManager::Instance()->SetRemainCollectTime(ShardConfigInfo::Instance()->CollectingCoolTime());
        m_collectChipAck();
        return true;
    };
    server.RewardFyberAck.TellOnce(deleagteRewardFyberAck);
    server.VIPDailyBonusAck.Bind([this](bool isPaid, int32_t errorCode) {
        if (isPaid)
            SubscribeManager::Instance()->IsTodayReward = false;
        else if (m_vipDailyBonusAck)  // else he asked twice, and has it already
            ShowError(errorCode);
        // Called after a refusal too. Emptying it afterwards lets the check above tell a second
        // answer from the first.
        m_vipDailyBonusAck();
        m_vipDailyBonusAck = {};
    });

    // ---- goals
    server.NotifyMissionProgress.Bind([](int32_t, int32_t progress, bool isComplete) {
        MissionManager::Instance()->NotifyMissionProgress(progress, isComplete);
    });
    server.NotifyAchievementComplete.Bind(AchievementManager::Instance(), &AchievementManager::ClearAchievement);

    // ---- the weekly challenge
    server.NotifyWeeklyChallengeInfo.Bind([](int64_t remainTime, const std::vector<CNetWeeklyChallenge>& challenges) {
        WeeklyChallengeInfo::Instance()->SetInfo(challenges, remainTime);
    });
    server.NotifyWeeklyChallengeState.Bind(
        [](const std::vector<CNetWeeklyChallengeState>& states) { WeeklyChallengeInfo::Instance()->SetState(states); });
    server.NotifyWeeklyChallengeFriendState.Bind([](const std::vector<CNetWeeklyChallengeFriendState>& friends) {
        WeeklyChallengeInfo::Instance()->SetFriendState(friends);
    });
    server.NotifyWeeklyChallengeJoinWait.Bind([] { WeeklyChallengeInfo::Instance()->SetUpdateServer(true); });
    server.NotifyWeeklyChallengeReward.TellOnce(m_WeeklyChallengeReward);

    // Both texts are escaped, so that signs in them are shown as they are and not read as markup.
    server.NotifySystemPopUp.Bind([](const std::string& caption, const std::string& message) {
        PopupUI::OpenNews(EscapeMarkup(caption), EscapeMarkup(message));
    });
}

}  // namespace bowling
