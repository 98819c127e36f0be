/*
 * Carries one gift or request through its steps, with friend, kind and direction held in shared
 * fields. Start signs in to Facebook if need be, SendMessage brings the friend a message,
 * OnMessage puts the matter to the game server, and OnAnswer goes on to Conclude or End. A failed
 * step goes to End, which also opens the gift that was waiting for a return.
 */
#include "social/gifts/FriendGifts.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "net/game/OVNetwork.h"
#include "social/friends/FriendManager.h"
#include "social/gifts/GiftRules.h"
#include "social/network/FacebookManager.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

/// An answer that takes longer finds the player doing something else, in seconds.
constexpr float LongestWait = 30;

void FriendGifts::Start(const FriendInfo& other, RewardType what, bool isRequest) {
    m_account    = AccountManager::Instance()->UID;
    m_uid        = other.uid;
    m_facebookId = other.facebookId;
    m_what       = what;
    m_isRequest  = isRequest;
    m_opened     = 0;
    if (AccountManager::Instance()->IsFacebookLogin()) return SendMessage();
    FacebookManager::Instance()->Login(Bind<&FriendGifts::OnConnected>(this), true);
}

void FriendGifts::SendBack(const FriendInfo& to, const CGiftBoxInfo& gift) {
    // Start sets m_opened to 0, so the index is stored only after Send; stored earlier it would be
    // lost, and End would not open the gift.
    const int64_t opened = gift.i64GiftIdx;
    Send(to, gift.rewardType);
    m_opened = opened;
}

void FriendGifts::OnConnected(bool isSuccess) { isSuccess ? SendMessage() : End(); }

void FriendGifts::SendMessage() {
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestWait);
    const GiftRules&  rules = *GiftRulesOf(m_what);
    const std::string key   = (m_isRequest ? rules.asked : rules.given).message;
    FacebookManager::Instance()->SendMsgToFriend(LocalMgr::Get(key + "Title"), LocalMgr::Get(key + "Msg"), m_facebookId,
                                                 Bind<&FriendGifts::OnMessage>(this));
}

void FriendGifts::OnMessage(bool isSuccess) {
    // The friend was picked under the account that began, so nothing is asked of the server once
    // another one is signed in.
    if (!isSuccess || m_account != AccountManager::Instance()->UID) return End();
    OVNetwork& server = *OVNetwork::Instance();
    if (m_isRequest) {
        server.SetUpdateReqItemAckDelegate(Bind<&FriendGifts::OnAnswer>(this));
        server.GiftBoxPesterReq(m_uid, m_what);
    } else {
        server.SetUpdateSendItemAckDelegate(Bind<&FriendGifts::OnAnswer>(this));
        server.GiftBoxSendReq(m_uid, m_what);
    }
}

/// A late one about somebody else has told the gift box already, and ends nothing here.
void FriendGifts::OnAnswer(bool isDone, const CGiftBoxHistory& history) {
    // Both friend and kind must match: a chip answer does not end a heart gift to the same friend.
    if (history.strFriendUID.text != m_uid || history.rewardType != m_what) return;
    isDone ? void(PopupUI::Instance()->Run(Conclude())) : End();
}

/// Lets the list show how it flies to him, in full light; the gift box has no such list.
Routine FriendGifts::Conclude() {
    constexpr float      Flight  = 0.55f;
    UIPopupPanelManager& screens = *UIPopupPanelManager::Instance();
    // 0 means this did not start from opening a gift, so a list may show the flight.
    if (!m_opened) {
        screens.CloseTouchDefence();
        screens.OpenTouchDefence(LongestWait);
        Sent(m_uid, m_what, m_isRequest);
        co_await Seconds(Flight);
    }
    GiftRulesOf(m_what)->openNotice(!m_isRequest);
    End();
}

void FriendGifts::End() {
    // With the name gone, a later answer about that friend no longer matches in OnAnswer.
    m_uid.clear();
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    // Taken out and zeroed in one step, so a second End does not ask for the same gift again.
    if (const int64_t gift = std::exchange(m_opened, 0)) OVNetwork::Instance()->GiftBoxRecvReq(gift);
}

}  // namespace bowling
