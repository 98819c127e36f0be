#include "net/game/RewardTopic.h"

#include "core/ShardConfigInfo.h"
#include "net/game/Sending.h"

namespace bowling {

void RewardTopic::CollectChipReq(CommonDefine::CollectType collectType) { Send(&C2GS::CollectChipReq, collectType); }
void RewardTopic::PeriodicRewardReq(CommonDefine::PeriodicRewardType type, const std::string& strAdPos,
                                    const Action<CommonDefine::PeriodicRewardType>& paid) {
    m_strAdPos                = strAdPos;
    m_notifyPayPeriodicReward = paid;
    Send(&C2GS::PeriodicRewardReq, type);
}
void RewardTopic::NotifyADReward(int i32Type, const std::string& strAdPos) {
    m_strAdPos = strAdPos;
    Send(&C2GS::NotifyADReward, i32Type);
}
void RewardTopic::NotifyAchievement(CommonDefine::AchievementType type) { Send(&C2GS::NotifyAchievement, type); }
void RewardTopic::WeeklyChallengeRewardReq(int i32ChallengeID) { Send(&C2GS::WeeklyChallengeRewardReq, i32ChallengeID); }
void RewardTopic::VIPDailyBonusReq(int productID, bool isDailyBonus, const Action<>& answered) {
    m_vipDailyBonusAck = answered;
    Send(&C2GS::VIPDailyBonusReq, productID, isDailyBonus);
}

void RewardTopic::NotifyOfferwallClick(uint8_t btProvider) { Send(&C2GS::NotifyOfferwallClick, btProvider); }
void RewardTopic::RewardFyberReq(const std::string& transationID, int itemCnt) {
    Send(&C2GS::RewardFyberReq, transationID, RewardType::Cash, 0, itemCnt);
}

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

void RewardTopic::Listen(OrventoGS2C::Stub& server) {
    server.NotifyWeeklyChallengeReward.TellOnce(m_WeeklyChallengeReward);
    server.RewardFyberAck.TellOnce(deleagteRewardFyberAck);
}

}  // namespace bowling
