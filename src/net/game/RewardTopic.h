// What client and game server tell each other about rewards, missions, achievements and the weekly challenge.
#pragma once

#include "core/define/Player.h"
#include "core/define/Rewards.h"
#include "engine/objects/Action.h"
#include "protocol/Records.h"

namespace bowling {

using namespace engine;

namespace OrventoGS2C {
class Stub;
}

class RewardTopic {
public:
    void CollectChipReq(CommonDefine::CollectType collectType);
    /// The placement is that of the advert that was seen. The listener hears of the reward once, if it is paid.
    void PeriodicRewardReq(CommonDefine::PeriodicRewardType type, const std::string& strAdPos,
                           const Action<CommonDefine::PeriodicRewardType>& paid);
    void NotifyADReward(int i32Type, const std::string& strAdPos);
    void NotifyAchievement(CommonDefine::AchievementType type);
    void WeeklyChallengeRewardReq(int i32ChallengeID);
    /// Today's bonus of a subscription; the listener hears the answer, once.
    void VIPDailyBonusReq(int productID, bool isDailyBonus, const Action<>& answered);

    // ---- the offer wall
    void NotifyOfferwallClick(uint8_t btProvider);
    void RewardFyberReq(const std::string& transationID, int itemCnt);

    // ---- rewards for telling others, while the configuration allows them
    void NotifyFacebookLikeIt();
    void NotifyFacebookFeedMsg();
    void NotifyTwitterLogin();
    void NotifyTwitterFeedMsg(uint8_t btFeedType);
    void NotifyStoreRate();

    // ---- heard once
    Action<bool> deleagteRewardFyberAck;
    void         SetNotifyWeeklyChallengeReward(const Action<const std::vector<CReward>&>& listener) {
                m_WeeklyChallengeReward = listener;
    }

    // ---- lists of listeners
    void AddCollectChipAck(const Action<>& listener) { m_collectChipAck += listener; }
    void DeleteCollectChipAck(const Action<>& listener) { m_collectChipAck -= listener; }
    /// Why something was paid, what, which item, and how many.
    using PaidReward = Action<CommonDefine::RewardType, CommonDefine::RewardCostType, int, int>;
    void AddNotifyPayReward(const PaidReward& listener) { m_notifyPayReward += listener; }
    void DeleteNotifyPayReward(const PaidReward& listener) { m_notifyPayReward -= listener; }

protected:
    void Listen(OrventoGS2C::Stub& server);

private:
    void OnNotifyPayReward(bool bResult, int32_t nErrorCode, uint8_t btRewardType, uint8_t btRewardCostType, int32_t nItemID,
                           int32_t nCount);
    void OnNotifyPayPeriodicReward(bool bResult, int32_t nErrorCode, uint8_t btRewardType, uint8_t btRewardCostType,
                                   int32_t nItemID, int32_t nCount, uint8_t btRewardSeq, int32_t nRemainTime);
    void ShowRewardPopup(CommonDefine::RewardType reason, CommonDefine::RewardCostType costType, int nItemID, int nCount) const;
    /// The statistics hear of a video that was paid for.
    void TellVideo(CommonDefine::RewardCostType costType, int itemID, int count) const;

    std::string                                                             m_strAdPos;
    Action<CommonDefine::PeriodicRewardType>                                m_notifyPayPeriodicReward;
    Action<const std::vector<CReward>&>                                     m_WeeklyChallengeReward;
    Action<>                                                                m_vipDailyBonusAck;
    Event<>                                                                 m_collectChipAck;
    Event<CommonDefine::RewardType, CommonDefine::RewardCostType, int, int> m_notifyPayReward;
};

}  // namespace bowling
