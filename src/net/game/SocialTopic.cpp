#include "net/game/SocialTopic.h"

#include "net/game/Sending.h"

namespace bowling {

static void LeaveLane() { OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None); }

// ---- friends -------------------------------------------------------------------------------------------------------

void SocialTopic::RequestFriendsInfo(const std::vector<std::string>& listFacebookFriends) {
    Send(&C2GS::RequestFriendsInfo, listFacebookFriends);
}
void SocialTopic::InviteInGameFriendReq(int nFriendPID) { Send(&C2GS::InviteInGameFriendReq, nFriendPID); }
void SocialTopic::AcceptInviteInGameFriendReq(const std::string& friendUID, int nFriendPID) {
    Send(&C2GS::AcceptInviteInGameFriendReq, friendUID, nFriendPID);
}
void SocialTopic::RefuseInviteInGameFriendReq(const std::string& friendUID, int nFriendPID) {
    Send(&C2GS::RefuseInviteInGameFriendReq, friendUID, nFriendPID);
}
void SocialTopic::BlockFriendReq(const std::string& friendUID) { Send(&C2GS::BlockFriendReq, friendUID); }
void SocialTopic::UnBlockFriendReq(const std::string& friendUID) { Send(&C2GS::UnBlockFriendReq, friendUID); }
void SocialTopic::ReqeuestSearchPlayer(const std::string& strName) { Send(&C2GS::ReqeuestSearchPlayer, strName); }

// ---- battles of friends --------------------------------------------------------------------------------------------

void SocialTopic::JoinFriendBattleReq(const std::string& friendUID, int nFriendPID, int stageID, bool isFriendBattle) {
    LeaveLane();
    Send(&C2GS::JoinFriendBattleReq, friendUID, nFriendPID, stageID, isFriendBattle);
}
void SocialTopic::NotifyCancelFriendBattle(const std::string& friendUID, int stageID) {
    LeaveLane();
    Send(&C2GS::NotifyCancelFriendBattle, friendUID, stageID);
}
void SocialTopic::AcceptFriendBattleReq(const std::string& friendUID, int stageId) {
    Send(&C2GS::AcceptFriendBattleReq, friendUID, stageId);
}
void SocialTopic::RefuseFriendBattleReq(const std::string& friendUID, int nServerID, int stageId) {
    Send(&C2GS::RefuseFriendBattleReq, friendUID, nServerID, stageId);
}
void SocialTopic::RequestOnlineFriendStageInfo() { Send(&C2GS::RequestOnlineFriendStageInfo); }

// ---- gifts ---------------------------------------------------------------------------------------------------------

void SocialTopic::GiftBoxInfoReq(bool bOpenGiftBox, bool bPopOpenGiftBox) {
    m_bOpenGiftBox    = bOpenGiftBox;
    m_bPopOpenGiftBox = bPopOpenGiftBox;
    Send(&C2GS::GiftBoxInfoReq);
}
void SocialTopic::GiftBoxSendReq(const std::string& strRecvUID, RewardType rewardType, int nRemoveGiftSlotIndex) {
    m_nRemoveGiftSlotIndex = nRemoveGiftSlotIndex;
    Send(&C2GS::GiftBoxSendReq, strRecvUID, rewardType);
}
void SocialTopic::GiftBoxRecvReq(int64_t i32GiftBoxIDX, int nRemoveGiftSlotIndex, bool bIsPester) {
    m_nRemoveGiftSlotIndex = nRemoveGiftSlotIndex;
    m_bIsPester            = bIsPester;
    Send(&C2GS::GiftBoxRecvReq, i32GiftBoxIDX);
}
void SocialTopic::GiftBoxPesterReq(const std::string& strTargetUID, RewardType rewardType) {
    Send(&C2GS::GiftBoxPesterReq, strTargetUID, rewardType);
}

// ---- the social network --------------------------------------------------------------------------------------------

void SocialTopic::NotifyFacebookLogin(const std::string& facebookId, const std::string& nickName) {
    Send(&C2GS::NotifyFacebookLogin, facebookId, nickName);
}
void SocialTopic::NotifyFacebookInviteFriends(const std::vector<std::string>& listFacebookUID) {
    m_nInviteCount = static_cast<int>(listFacebookUID.size());
    Send(&C2GS::NotifyFacebookInviteFriends, listFacebookUID);
}
void SocialTopic::NotifyFacebookInviteQuiescenceFriends(const std::string& FacebookUID) {
    Send(&C2GS::NotifyFacebookInviteQuiescenceFriends, FacebookUID);
}

// ---- what the server says ------------------------------------------------------------------------------------------

void SocialTopic::Listen(OrventoGS2C::Stub& server) {
    server.NotifySearchPlayer.Tell(SearchPlayerAck);
    server.NotifyLoginPushToFBFriend.Tell(NotifyLoginPushToFBFriend);
    server.NotifyReceiveFriendBattle.Tell(m_notifyReceiveFriendBattle);
}

}  // namespace bowling
