// The rows of the friends screen. They stand in its template alone.
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "net/game/OVNetwork.h"
#include "social/battles/PanelPlayWithFriends.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendRow.h"
#include "social/friends/FriendWords.h"
#include "social/gifts/FriendGifts.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/network/FacebookManager.h"
#include "ui/PopupUI.h"

namespace bowling {

/// Whether he is there, how the player stands against him, and what they can do together.
class PanelPlayWithFriendsFriendListSlot final : public FriendRow {
    void Show(const FriendInfo& info) override {
        // The panel above owns the edit mode and the row reads it when it is filled. A change of
        // mode therefore needs the rows filled again, which the panel's OnEdit brings about.
        const bool isEdit = Owner()->GetAbove<PanelPlayWithFriends>()->isFriendListEdit();
        // Of these three buttons exactly one shows. A blocked friend has btnNotAllow in either
        // mode; another has btnDelete while editing and btnChallenge otherwise.
        btnChallenge->SetActive(!isEdit && !info.isBlocked);
        btnDelete->SetActive(isEdit && !info.isBlocked);
        btnNotAllow->SetActive(info.isBlocked);
        btnSend->SetActive(!isEdit && info.CanGetGifts());
        // Two separate questions: CanGetGifts decides whether the button is there, CanSend whether
        // it can be pressed. A friend who can't be sent chips now keeps a visible but disabled
        // button.
        btnSend->SetEnabled(GiftBoxManager::Instance()->CanSend(RewardType::Chip, info.uid));
        goWiFiOn->SetActive(info.isOnline);
        // The time away is counted from the server's clock, so a wrong clock on the device doesn't
        // distort it.
        lblLogoutTime->SetText(info.isOnline ? LocalMgr::Get("Online")
                                             : LastSeenText(OVNetwork::Instance()->ServerTime() - info.lastLoginTime));
        SetScore(info.i32WinCnt, info.i32LoseCnt, info.i32DrawCnt);
    }

    // Draws make the score visible but aren't in its numbers. With 0 wins, 0 losses and 2 draws it
    // shows 0 and 0 in clrTies with the key ending in "Ties"; 3 wins and 1 loss give clrWin and
    // "Win". With three zeros goScore is hidden.
    void SetScore(int wins, int losses, int draws) {
        goScore->SetActive(wins > 0 || losses > 0 || draws > 0);
        const std::string key = "PanelPlaywithFriends_Renew_Challenge_Result_";
        lblScore->SetText(LocalMgr::Get("FriendScore", wins, losses));
        lblScore->color = wins > losses ? clrWin : wins < losses ? clrLose : clrTies;
        lblScoreText->SetKey(key + (wins > losses ? "Win" : wins < losses ? "Lose" : "Ties"));
    }

    // The friend is looked up at the press, not remembered from Show. If Info finds none by then,
    // the press does nothing; the other handlers of this row do the same.
    void OnChallenge() {
        if (const FriendInfo* info = Info()) PlayWithFriendsUI::Challenge(*info);
    }
    void OnSend() {
        if (const FriendInfo* info = Info()) FriendGifts::Instance()->Send(*info, RewardType::Chip);
    }
    // This just sends the request. The row keeps its look until it is filled again.
    void OnBlock() {
        if (const FriendInfo* info = Info()) OVNetwork::Instance()->BlockFriendReq(info->uid);
    }
    void OnUnBlock() {
        if (const FriendInfo* info = Info()) OVNetwork::Instance()->UnBlockFriendReq(info->uid);
    }

    Ref<Object> btnChallenge, btnDelete, btnNotAllow, goWiFiOn, goScore;
    Ref<Button> btnSend;
    Ref<Label>  lblLogoutTime, lblScore, lblScoreText;
    Color       clrWin, clrLose, clrTies;
    FIELDS(btnChallenge, btnDelete, btnNotAllow, goWiFiOn, goScore, btnSend, lblLogoutTime, lblScore, lblScoreText, clrWin,
           clrLose, clrTies)
    OPERATIONS(OnChallenge, OnSend, OnBlock, OnUnBlock)
};
COMPONENT(PanelPlayWithFriendsFriendListSlot, FriendRow)

/// Somebody who asks to be a friend.
class PanelPlayWithFriendsAddFriendsSlot final : public FriendRow {
    // The row hands the question to the panel, which keeps the ids it needs for the answer.
    void OnAnswer() {
        if (const FriendInfo* info = Info()) Owner()->GetAbove<PanelPlayWithFriends>()->Answer(*info);
    }

    OPERATIONS(OnAnswer)
};
COMPONENT(PanelPlayWithFriendsAddFriendsSlot, FriendRow)

/// The head of the friends tells who is there now, and leads to blocking; that of the requests tells how many they are.
class FriendListHead final : public SceneComponent {
    void OnEnabled() override {
        FriendManager::Changed += Bind<&FriendListHead::Show>(this);
        // Changed tells of later changes alone, so the present state has to be shown here.
        Show();
    }
    void OnDisabled() override { FriendManager::Changed -= Bind<&FriendListHead::Show>(this); }
    void Show() {
        const FriendManager& friends = *FriendManager::Instance();
        // Requests and friends share one list, and isAccept tells them apart. Of five entries with
        // two not accepted, asking is 2.
        const auto           asking  = std::ranges::count(friends.FriendInfos(), false, &FriendInfo::isAccept);
        const int            online  = friends.GetOnlineFriendCount();
        // The head of the friends hides a count of zero, while that of the requests shows its
        // number even then.
        count->SetActive(online > 0 || isForRequests);
        count->SetText(isForRequests ? std::to_string(asking) : LocalMgr::Get("FriendsOnline", online));
        // Optional, so a head without an edit button leaves the field empty. The label names what
        // a press will do: "Done" while editing, "Edit" otherwise.
        if (btnEdit) btnEdit->SetKey(Owner()->GetAbove<PanelPlayWithFriends>()->isFriendListEdit() ? "Done" : "Edit");
    }

    Ref<Label>  count;
    Ref<Button> btnEdit;
    bool        isForRequests = false;
    FIELDS(count, OPTIONAL(btnEdit), isForRequests)
};
COMPONENT(FriendListHead, Component)

/// What friends can give each other: hearts, chips, and a request for chips.
class PanelFreeGift final : public SceneComponent {
    // Bound while enabled and released in OnDisabled, so a hidden panel isn't redrawn. Show makes
    // up for changes missed meanwhile.
    void OnEnabled() override {
        GiftBoxManager::Changed += Bind<&PanelFreeGift::Show>(this);
        Show();
    }
    void OnDisabled() override { GiftBoxManager::Changed -= Bind<&PanelFreeGift::Show>(this); }
    void Show() {
        // The count is of hearts sent, set against the daily limit from the shard's settings;
        // chips don't enter into it.
        labelSent->SetText(LocalMgr::Get("PanelPopupGiftList_GiftCount",
                                         GiftBoxManager::Instance()->SendCount(RewardType::Stamina),
                                         ShardConfigInfo::Instance()->DailyMaxSend()));
    }

    // Unlike the two chip buttons this opens no popup itself and asks for no login; it requests
    // the gift box data from the server.
    void OnHeart() { OVNetwork::Instance()->GiftBoxInfoReq(false, true); }
    void OnSendChip() { OpenChips(true); }
    void OnReqChip() { OpenChips(false); }
    void OpenChips(bool isSend) {
        // Kept in a member because the login answers later, and OnConnected is told just whether
        // it succeeded, not which button was pressed.
        m_bIsSendPopup = isSend;
        if (AccountManager::Instance()->IsFacebookLogin()) return PopupUI::OpenSendReqChip(isSend);
        FacebookManager::Instance()->Login(Bind<&PanelFreeGift::OnConnected>(this), true);
    }
    // After a failed login nothing opens. The remembered choice does no harm, as the next press
    // overwrites it.
    void OnConnected(bool isSuccess) {
        if (isSuccess) PopupUI::OpenSendReqChip(m_bIsSendPopup);
    }

    Ref<Label> labelSent;
    bool       m_bIsSendPopup = false;
    FIELDS(labelSent)
    OPERATIONS(OnHeart, OnSendChip, OnReqChip)
};
COMPONENT(PanelFreeGift, Component)

}  // namespace bowling
