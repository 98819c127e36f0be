// What client and game server tell each other about friends, their battles and their gifts.
#pragma once

#include "engine/objects/Action.h"
#include "protocol/Records.h"

#include <string>

namespace bowling {

using namespace engine;

namespace CommonDefine {
enum class Phase;
}
namespace OrventoGS2C {
class Stub;
}

/// Other players are named by the ids that the server told.
class SocialTopic {
public:
    // ---- friends
    void RequestFriendsInfo(const std::vector<std::string>& listFacebookFriends);
    /// His answer tells the player so, by that name.
    void InviteInGameFriendReq(int nFriendPID, const std::string& name = "");
    void AcceptInviteInGameFriendReq(const std::string& friendUID, int nFriendPID);
    void RefuseInviteInGameFriendReq(const std::string& friendUID, int nFriendPID);
    void BlockFriendReq(const std::string& friendUID);
    void UnBlockFriendReq(const std::string& friendUID);
    void ReqeuestSearchPlayer(const std::string& strName);
    /// In seconds since the start of the game.
    float LastNotifyOnlineFriendsTime() const { return m_lastNotifyOnlineFriendsTime; }

    // ---- battles of friends
    void JoinFriendBattleReq(const std::string& friendUID, int nFriendPID, int stageID, bool isFriendBattle);
    void NotifyCancelFriendBattle(const std::string& friendUID, int stageID);
    void AcceptFriendBattleReq(const std::string& friendUID, int stageId);
    void RefuseFriendBattleReq(const std::string& friendUID, int nServerID, int stageId);
    void RequestOnlineFriendStageInfo();

    // ---- gifts
    /// The list opens when the gifts have come, or the popup for sending hearts; or neither. Not in another phase.
    void GiftBoxInfoReq(bool bOpenGiftBox, bool bPopOpenGiftBox);
    void GiftBoxSendReq(const std::string& strRecvUID, RewardType rewardType);
    /// Takes a gift, or grants a friend's request.
    void GiftBoxRecvReq(int64_t i64GiftIdx);
    void GiftBoxPesterReq(const std::string& strTargetUID, RewardType rewardType);

    // ---- the social network
    void NotifyFacebookLogin(const std::string& facebookId, const std::string& nickName);
    void NotifyFacebookInviteFriends(const std::vector<std::string>& listFacebookUID);
    void NotifyFacebookInviteQuiescenceFriends(const std::string& FacebookUID);

    // ---- who hears the answers: one listener each, whoever set it last
    Action<bool, int>                             JoinFriendBattleAck, AcceptFriendBattleAck;  ///< accepted? error code
    Action<const std::vector<CSearchPlayerInfo>&> SearchPlayerAck;
    Action<const std::vector<std::string>&>       NotifyLoginPushToFBFriend;
    /// The outcome, and which friend it was about.
    using GiftAck = Action<bool, const CGiftBoxHistory&>;
    void SetUpdateSendItemAckDelegate(const GiftAck& listener) { m_UpdateSendItemAckDelegate = listener; }
    void SetUpdateReqItemAckDelegate(const GiftAck& listener) { m_UpdateReqItemAckDelegate = listener; }

    /// A friend invites the player to a battle.
    void AddNotifyReceiveFriendBattle(const Action<const CUserMatchingInfo&>& listener) {
        m_notifyReceiveFriendBattle += listener;
    }
    void DeleteNotifyReceiveFriendBattle(const Action<const CUserMatchingInfo&>& listener) {
        m_notifyReceiveFriendBattle -= listener;
    }

protected:
    void Listen(OrventoGS2C::Stub& server);

private:
    void OnInviteInGameFriend(int32_t nFriendPID, bool bResult, int32_t nErrorCode);
    void OnOnlineFriends();
    void OnInviteResult(bool bResult, RewardType rewardType, int32_t i32RewardCnt, int32_t i32TotalInviteCnt,
                        int32_t i32DailyInviteCnt);
    void OnGiftBox(bool bResult, const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                   const std::vector<CGiftBoxHistory>& asked);
    void OnGiftBoxRecv(bool bResult, int32_t i32ErrorCode, int64_t i64GiftIdx);

    float m_lastNotifyOnlineFriendsTime = 0;
    int   m_nInviteCount                = 0;  // friends in the last invitation
    bool  m_bOpenGiftBox = false, m_bPopOpenGiftBox = false;

    CommonDefine::Phase m_giftBoxPhase{};  // in which they were asked for

    std::map<int, std::string> m_askedNames;  // of those who were asked to be friends, by their numbers

    GiftAck                         m_UpdateSendItemAckDelegate, m_UpdateReqItemAckDelegate;
    Event<const CUserMatchingInfo&> m_notifyReceiveFriendBattle;
};

}  // namespace bowling
