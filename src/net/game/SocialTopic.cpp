/*
 * Carries friendships, battles of friends, gifts and invitations between the client and the game
 * server. Some requests first keep in members what their answer will not bring: the name of an
 * invited player, the number of invitations, or which gift popup is wanted. Listen binds the
 * answers, and the handlers pass them on to managers, listeners and popups. Battles also depend on
 * the lane state in OVNetwork: joining, cancelling and accepting set whether a lane is wanted, and
 * the answers to joining and accepting report back to it.
 */
#include "net/game/SocialTopic.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "core/define/Player.h"
#include "data/AccountManager.h"
#include "engine/loop/Time.h"
#include "net/game/Sending.h"
#include "protocol/ErrorCodes.h"
#include "services/GameZephyn.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/gifts/GiftRules.h"
#include "ui/PopupUI.h"

namespace bowling {

// Serves as a step before joining or cancelling, and also as the handler when a friend refuses or
// the waiting time runs out.
static void LeaveLane() { OVNetwork::Instance()->ChangeLaneState(OVNetwork::LaneState::None); }

// ---- friends -------------------------------------------------------------------------------------------------------

void SocialTopic::RequestFriendsInfo(const std::vector<std::string>& listFacebookFriends) {
    Send(&C2GS::RequestFriendsInfo, listFacebookFriends);
}
void SocialTopic::InviteInGameFriendReq(int nFriendPID, const std::string& name) {
    // The answer brings only the number, so OnInviteInGameFriend looks the name up here for its
    // popup. Asking the same player again replaces the name.
    m_askedNames[nFriendPID] = name;
    Send(&C2GS::InviteInGameFriendReq, nFriendPID);
}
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
    // The old lane is left first, and the wish for a new one stands before the request goes out,
    // because the answer goes straight to OnLaneAnswer.
    LeaveLane();
    OVNetwork::Instance()->WantLane(true);
    Send(&C2GS::JoinFriendBattleReq, friendUID, nFriendPID, stageID, isFriendBattle);
}
// The counterpart of joining: the lane is left and the wish for it withdrawn before the server
// hears of it.
void SocialTopic::NotifyCancelFriendBattle(const std::string& friendUID, int stageID) {
    LeaveLane();
    OVNetwork::Instance()->WantLane(false);
    Send(&C2GS::NotifyCancelFriendBattle, friendUID, stageID);
}
// Unlike joining, this leaves the lane state as it is and only sets the wish.
void SocialTopic::AcceptFriendBattleReq(const std::string& friendUID, int stageId) {
    OVNetwork::Instance()->WantLane(true);
    Send(&C2GS::AcceptFriendBattleReq, friendUID, stageId);
}
// Does not touch the lane, and neither does the handler of its answer.
void SocialTopic::RefuseFriendBattleReq(const std::string& friendUID, int nServerID, int stageId) {
    Send(&C2GS::RefuseFriendBattleReq, friendUID, nServerID, stageId);
}
void SocialTopic::RequestOnlineFriendStageInfo() { Send(&C2GS::RequestOnlineFriendStageInfo); }

// ---- gifts ---------------------------------------------------------------------------------------------------------

void SocialTopic::GiftBoxInfoReq(bool bOpenGiftBox, bool bPopOpenGiftBox) {
    // These members tell OnGiftBox what to do with the answer. The second flag decides whether a
    // popup opens at all, the first which one: true and true open the gift list, false and true
    // the stamina popup, and false and false only refresh the data. A new call replaces the wish
    // of an earlier one.
    m_bOpenGiftBox    = bOpenGiftBox;
    m_bPopOpenGiftBox = bPopOpenGiftBox;
    // Compared with the phase at the time of the answer, to notice that the player has gone
    // elsewhere.
    m_giftBoxPhase    = PhaseManager::Instance()->CurrentPhase();
    Send(&C2GS::GiftBoxInfoReq);
}
void SocialTopic::GiftBoxSendReq(const std::string& strRecvUID, RewardType rewardType) {
    Send(&C2GS::GiftBoxSendReq, strRecvUID, rewardType);
}
void SocialTopic::GiftBoxRecvReq(int64_t i64GiftIdx) { Send(&C2GS::GiftBoxRecvReq, i64GiftIdx); }
void SocialTopic::GiftBoxPesterReq(const std::string& strTargetUID, RewardType rewardType) {
    Send(&C2GS::GiftBoxPesterReq, strTargetUID, rewardType);
}

// ---- the social network --------------------------------------------------------------------------------------------

void SocialTopic::NotifyFacebookLogin(const std::string& facebookId, const std::string& nickName) {
    Send(&C2GS::NotifyFacebookLogin, facebookId, nickName);
}
void SocialTopic::NotifyFacebookInviteFriends(const std::vector<std::string>& listFacebookUID) {
    // Kept for the statistics, since the result brings rewards and totals but not how many were
    // invited this time.
    m_nInviteCount = static_cast<int>(listFacebookUID.size());
    Send(&C2GS::NotifyFacebookInviteFriends, listFacebookUID);
}
void SocialTopic::NotifyFacebookInviteQuiescenceFriends(const std::string& FacebookUID) {
    Send(&C2GS::NotifyFacebookInviteQuiescenceFriends, FacebookUID);
}

// ---- what the server says ------------------------------------------------------------------------------------------

static void OnSendFriendsInfo(const std::vector<CFriendInfo>&                    friends,
                              const Dictionary<WireUID, CFriendInfo_BattleData>& battles) {
    FriendManager& manager = *FriendManager::Instance();
    // The list is built anew from the message, so the old entries go before the first new one is
    // added.
    manager.ClearFriend();
    for (const CFriendInfo& one : friends) {
        // A friend without an entry among the battles is still added, with the counts of a default
        // record.
        const CFriendInfo_BattleData* found = battles.Find(one.m_strUID);
        const CFriendInfo_BattleData  games = found ? *found : CFriendInfo_BattleData();
        // The player's losses are the friend's wins: a record with 5 wins for the player and 3 for
        // the friend becomes 5 won and 3 lost. The two flags count as set only if they are exactly
        // 1.
        manager.AddFriend({.uid           = one.m_strUID.text,
                           .pid           = one.m_i32PID,
                           .friendType    = CommonDefine::FriendType(one.m_eFriendType),
                           .facebookId    = one.m_strFacebookUID,
                           .countryCode   = one.m_strCountryCode,
                           .isAccept      = one.m_btIsAccept == 1,
                           .isBlocked     = one.m_btIsBlocked == 1,
                           .lastLoginTime = one.m_LastLoginTime,
                           .i32WinCnt     = games.m_i32WinCnt,
                           .i32LoseCnt    = games.m_i32FriendWinCnt,
                           .i32DrawCnt    = games.m_i32DrawCnt});
    }
    // Completion is reported after the last friend, and the listeners are told after that, so they
    // do not meet a half-filled list.
    manager.UpdateFriendComplete();
    FriendManager::ListChanged();
}

// Sorts the answer into three cases. A sent invitation is noted and confirmed, a duplicate is
// noted but shown as an error, and any other failure is only shown. Being blocked by the other
// player counts as sent.
void SocialTopic::OnInviteInGameFriend(int32_t nFriendPID, bool bResult, int32_t nErrorCode) {
    FriendManager& friends     = *FriendManager::Instance();
    const auto     code        = COMMON_ERROR_CODE(nErrorCode);
    const bool     isDuplicate = code == COMMON_ERROR_CODE::ERROR_FRIEND_INVITE_DUPLICATE;
    const bool     isSent      = bResult || code == COMMON_ERROR_CODE::ERROR_FRIEND_BLOCK_MY_ACCOUNT;  // he should not learn that
    if (isDuplicate && friends.IsInvited(nFriendPID)) return;  // touched twice: he reads already that it is sent
    // A duplicate means that the server knows of an invitation which is not noted here, so it is
    // noted now.
    if (isSent || isDuplicate) friends.InvitedFriend(nFriendPID);
    isSent ? PopupUI::OpenAddFriendRequest(m_askedNames[nFriendPID], nFriendPID) : ShowError(nErrorCode);
}

// Serves both answers, with the flag choosing the direction. The friend's state changes before the
// listeners are told.
static void OnBlock(const std::string& uid, bool isBlocked) {
    FriendManager& friends = *FriendManager::Instance();
    isBlocked ? friends.BlockFriend(uid) : friends.UnBlockFriend(uid);
    FriendManager::Changed();
    OVNetwork::Instance()->GiftBoxInfoReq(false, false);  // what he asks for goes with him, and comes again
}

// The last step of both messages about online friends, so it runs when the stages are filled in.
void SocialTopic::OnOnlineFriends() {
    FriendManager::ListChanged();
    m_lastNotifyOnlineFriendsTime = Time::Real();
}

void SocialTopic::OnInviteResult(bool bResult, RewardType, int32_t i32RewardCnt, int32_t i32TotalInviteCnt,
                                 int32_t i32DailyInviteCnt) {
    // A refused invitation leaves the counts as they are.
    if (!bResult) return;
    AccountManager::Instance()->SetInviteFriendCount(i32TotalInviteCnt);
    AccountManager::Instance()->DailyInviteCnt = i32DailyInviteCnt;
    // The limit itself is still allowed: with a maximum of 50, a count of 50 passes and 51 is too
    // many.
    const bool isTooMany                       = i32DailyInviteCnt > ShardConfigInfo::Instance()->MaxDailyInviteCnt();
    // The popup may open long after this method has returned, so the lambda takes copies of the
    // counts and not references to them.
    PopupUI::OpenAfterMatch([=] {
        PopupUI::ClosePopupFail();
        PopupUI::CloseAlreadyInvitedFriendsList();
        const UILocalizationManager& texts = *UILocalizationManager::Instance();
        if (isTooMany)
            return PopupUI::OpenNotice(texts.Get("PanelPopupFail_Notice"), texts.Get("PanelPopupFail_MaxDailyInviteCnt"));
        // A reward of 0 gets the text without a number, as there would be nothing to name.
        PopupUI::OpenCongratulations(i32RewardCnt ? texts.Get("InviteReward_Msg", i32RewardCnt)
                                                  : texts.Get("InviteTeaser_NoReward"));
    });
    // Invitations beyond the daily limit are not reported to the statistics.
    if (!isTooMany) GameZephyn::Instance()->EventInvite(m_nInviteCount, i32RewardCnt);
}

void SocialTopic::OnGiftBox(bool bResult, const std::vector<CGiftBoxInfo>& gifts, const std::vector<CGiftBoxHistory>& sent,
                            const std::vector<CGiftBoxHistory>& asked) {
    // Who has gone to play meanwhile is not held up: the match would wait for the popup to close.
    const bool isAwaited = std::exchange(m_bPopOpenGiftBox, false) && PhaseManager::Instance()->CurrentPhase() == m_giftBoxPhase;
    // The wish for a popup is already used up above, so a refused answer clears it too, and a
    // later refresh does not open a popup unasked.
    if (!bResult) return;
    // Has to come before the popups below, so that the manager holds the new lists when one opens.
    GiftBoxManager::Instance()->UpdateGiftBoxInfo(gifts, sent, asked);
    if (isAwaited) m_bOpenGiftBox ? PopupUI::OpenGiftList() : PopupUI::OpenSendStaminaPopup();
}

void SocialTopic::OnGiftBoxRecv(bool bResult, int32_t i32ErrorCode, int64_t i64GiftIdx) {
    GiftBoxManager&     box  = *GiftBoxManager::Instance();
    const CGiftBoxInfo* gift = box.GetGiftBox(i64GiftIdx);
    if (!gift) return;  // touched twice: he has it already
    // After a failure the gift stays in the box and can be asked for again.
    if (!bResult)
        return PopupUI::OpenAfterMatch([i32ErrorCode] {
            const bool isFull = COMMON_ERROR_CODE(i32ErrorCode) == COMMON_ERROR_CODE::ERROR_GIFT_BOX_CANT_RECV_MAX_STAMINA;
            isFull ? PopupUI::OpenFullStamina() : ShowError(i32ErrorCode);
        });
    // Takes a copy of the gift, because the entry is removed below and the popup may open only
    // later.
    PopupUI::OpenAfterMatch([gift = *gift] {
        // A gift opens the reward box. A plea from a friend opens the notice of its kind instead,
        // or nothing if that kind has no rules.
        if (!gift.bIsPester)
            PopupUI::OpenRewardBox(gift.rewardType, gift.i32ItemID, gift.i32ItemCnt, gift.strMessage);
        else if (const GiftRules* rules = GiftRulesOf(gift.rewardType))
            rules->openNotice(true);  // who asked for it gets it
    });
    // Stays the last step, since the gift is read through its pointer until here.
    box.RemoveGiftBox(i64GiftIdx);
}

void SocialTopic::Listen(OrventoGS2C::Stub& server) {
    // The handlers below hold this pointer, so the manager has to outlive them.
    FriendManager* const friends = FriendManager::Instance();

    // ---- friends
    server.SendFriendsInfo.Bind(OnSendFriendsInfo);
    server.NotifyOnlineFriends.Bind([=, this](const Dictionary<WireUID, int32_t>& online) {
        // Who plays on which stage is filled in afresh, so nobody remains listed on a stage he has
        // left.
        friends->ClearStageFriends();
        for (const auto& [uid, stage] : online) {
            friends->ChangeFriendOnlineState(uid.text, true);
            friends->AddStageFriend(stage, uid.text);
        }
        OnOnlineFriends();
    });
    // Here each entry says for itself whether the friend is online, so this message can also set
    // one offline. The stage is noted in both cases.
    server.NotifyOnlineFriendsVer2.Bind([=, this](const std::vector<CSendOnLineFriendInfo>& online) {
        friends->ClearStageFriends();
        for (const CSendOnLineFriendInfo& one : online) {
            friends->ChangeFriendOnlineOnOff(one.strFriendUID.text, one.bIsOnLineOnOff);
            friends->ChangeFriendOnlineState(one.strFriendUID.text, one.bIsOnLineOnOff);
            friends->AddStageFriend(one.i32StageID, one.strFriendUID.text);
        }
        OnOnlineFriends();
    });
    server.NotifyChangeFriendOnlineState.Bind([=](const WireUID& uid, uint8_t type, int32_t level, int64_t chip, bool isShown) {
        // Online takes both: the type must be 1 and the friend must be shown. With type 1 but not
        // shown, he is set offline.
        friends->ChangeFriendOnlineState(uid.text, isShown && type == 1, chip, level);
    });
    server.InviteInGameFriendAck.Bind(this, &SocialTopic::OnInviteInGameFriend);
    // A failure is passed over in silence. On success the manager changes first, so that the
    // listeners find the new state.
    server.AcceptInviteInGameFriendAck.Bind([=](const WireUID& uid, bool isDone, int32_t) {
        if (!isDone) return;
        friends->AcceptInviteFriend(uid.text);
        FriendManager::ListChanged();
    });
    server.RefuseInviteInGameFriendAck.Bind([=](const WireUID& uid, bool isDone, int32_t) {
        if (!isDone) return;
        friends->RefuseInviteFriend(uid.text);
        FriendManager::ListChanged();
    });
    server.BlockFriendAck.Bind([](const WireUID& uid, bool isDone, int32_t) {
        if (isDone) OnBlock(uid.text, true);
    });
    server.UnBlockFriendAck.Bind([](const WireUID& uid, bool isDone, int32_t) {
        if (isDone) OnBlock(uid.text, false);
    });
    server.NotifySearchPlayer.Tell(SearchPlayerAck);
    server.NotifyLoginPushToFBFriend.Tell(NotifyLoginPushToFBFriend);
    server.NotifyFacebookInviteFriendResult.Bind(this, &SocialTopic::OnInviteResult);

    // ---- battles of friends
    const auto tell = [](const Action<bool, int>& listener) {
        return [&listener](bool isAccepted, int32_t errorCode) {
            // The lane hears the answer before the listener does, so the listener already finds
            // the lane state that follows from it.
            OVNetwork::Instance()->OnLaneAnswer(isAccepted);
            listener(isAccepted, errorCode);
        };
    };
    server.JoinFriendBattleAck.Bind(tell(JoinFriendBattleAck));
    server.AcceptFriendBattleAck.Bind(tell(AcceptFriendBattleAck));
    server.RefuseFriendBattleAck.Bind([](bool, int32_t) {});  // he may have said no from a match, and that goes on
    // These two end the waiting for a friend: he has refused, or the time has run out.
    server.NotifyRefuseFriendBattle.Bind(LeaveLane);
    server.NotifyExpiredFriendBattleWaittingTime.Bind([](const WireUID&) { LeaveLane(); });
    server.NotifyCancelFriendBattleByRequester.Bind(
        [](const WireUID&) { PlayWithFriendManager::Instance()->CancelFriendBattleFromRequester(); });
    server.NotifyReceiveFriendBattle.Tell(m_notifyReceiveFriendBattle);
    server.NotifyAbsentMessageFriend.Bind([](const WireUID& uid, int32_t stage, DateTime time, int64_t chip, int32_t level) {
        PlayWithFriendManager::Instance()->SetOfflineChallenger({uid.text, stage, time, chip, level});
    });

    // ---- gifts
    server.NotifyGiftBoxAck.Bind(this, &SocialTopic::OnGiftBox);
    server.NotifyInsertGift.Bind([](bool isDone, const CGiftBoxInfo& gift) {
        if (isDone) GiftBoxManager::Instance()->AddGiftBox(gift);
    });
    server.GiftBoxRecvAck.Bind(this, &SocialTopic::OnGiftBoxRecv);
    // On success the expiry date from the server is noted before the delegate runs. The delegate
    // is called after a failure as well, so it has to look at its flag.
    server.GiftBoxSendAck.Bind([this](bool isDone, int32_t errorCode, const CGiftBoxHistory& history) {
        if (isDone)
            GiftBoxManager::Instance()->SetSendTime(history.rewardType, history.strFriendUID.text, history.dtExpireDate);
        else
            ShowError(errorCode);
        m_UpdateSendItemAckDelegate(isDone, history);
    });
    // The same course as for sending, but the date is noted as that of a request, apart from the
    // dates of gifts sent.
    server.GiftBoxPesterAck.Bind([this](bool isDone, int32_t errorCode, const CGiftBoxHistory& history) {
        if (isDone)
            GiftBoxManager::Instance()->SetReqTime(history.rewardType, history.strFriendUID.text, history.dtExpireDate);
        else
            ShowError(errorCode);
        m_UpdateReqItemAckDelegate(isDone, history);
    });
}

}  // namespace bowling
