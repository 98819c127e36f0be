/*
 * Serves two popups with one class: IsSendPopup chooses the title, the filter for the friend list
 * and the button in each slot. It has to be set before the popup opens, since OnIn reads it. The
 * slots ask their popup for it instead of holding a copy, and a press hands the friend to
 * FriendGifts.
 */
#include "social/gifts/PanelPopupSendReqChipList.h"

#include "engine/widgets/Label.h"
#include "social/friends/FriendList.h"
#include "social/friends/FriendRow.h"
#include "social/friends/InviteFriendManager.h"
#include "social/gifts/FriendGifts.h"
#include "social/gifts/GiftBoxManager.h"

namespace bowling {

COMPONENT(PanelPopupSendReqChipList, UIPopupPanel)

constexpr RewardType Chips = RewardType::Chip;

// ShowFriends gives these tests to the list, and a slot uses the same ones to choose its button,
// so both judge a friend alike.
static bool CanSend(const FriendInfo& info) { return info.CanGetGifts() && GiftBoxManager::Instance()->CanSend(Chips, info.uid); }
static bool CanAsk(const FriendInfo& info) { return info.CanGetGifts() && GiftBoxManager::Instance()->CanReq(Chips, info.uid); }

/// One button, which gives way to a check mark.
class PanelPopupSendReqChipSlot final : public FriendRow {
    bool IsSend() const { return Owner()->GetAbove<PanelPopupSendReqChipList>()->IsSendPopup; }

    void Show(const FriendInfo& info) override {
        // One of the four objects is on: a friend who has just been sent chips in the send popup,
        // and can get no more, shows btnSendOff.
        const bool isSend = IsSend(), isOpen = isSend ? CanSend(info) : CanAsk(info);
        btnSend->SetActive(isSend && isOpen);
        btnSendOff->SetActive(isSend && !isOpen);
        btnRequest->SetActive(!isSend && isOpen);
        btnRequestOff->SetActive(!isSend && !isOpen);
    }
    void OnPress() {
        const FriendInfo* info = Info();
        // Without a friend in the slot the press does nothing.
        if (info) IsSend() ? FriendGifts::Instance()->Send(*info, Chips) : FriendGifts::Instance()->Ask(*info, Chips);
    }

    Ref<Object> btnSend, btnSendOff, btnRequest, btnRequestOff;
    FIELDS(btnSend, btnSendOff, btnRequest, btnRequestOff)
    OPERATIONS(OnPress)
};
COMPONENT(PanelPopupSendReqChipSlot, FriendRow)

void PanelPopupSendReqChipList::OnIn(bool isFirstCall) {
    if (isFirstCall) FriendManager::ListChanged += Bind<&PanelPopupSendReqChipList::ShowFriends>(this);
    m_LabelTitle->SetKey(IsSendPopup ? "PanelPopupSendReqChipList_SendTitle" : "PanelPopupSendReqChipList_ReqTitle");
    ShowFriends();
}

void PanelPopupSendReqChipList::ShowFriends() {
    // ListChanged reaches a closed popup too; the next OnIn fills the list then.
    if (_activeSelf()) friends->Show(IsSendPopup ? CanSend : CanAsk, "GiftFriends_Nobody");
}

void PanelPopupSendReqChipList::OnInvite() { InviteFriendManager::OpenInviteFriend(); }

}  // namespace bowling
