// How the popups of friends and gifts open.
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/PanelPopupAlreadyInvitedFriendsList.h"
#include "social/friends/PanelPopupSearchNew.h"
#include "social/gifts/PanelPopupGiftbox.h"
#include "social/gifts/PanelPopupSendReqChipList.h"
#include "social/gifts/PanelPopupStaminaNotice.h"
#include "ui/Doors.h"

namespace bowling {

using namespace doors;

// Asks IsOpen first, so a friends screen that isn't up gets no Close.
static const PhaseManager::Closer friends(3, [] {
    if (PlayWithFriendsUI::IsOpen()) PlayWithFriendsUI::Close();
});

// bSend is handed on as it is to the popup's SendHeart, which runs on the popup that Show opens.
void PopupUI::OpenGiftHeart(bool bSend) { Show(Prefabs().panelPopupStaminaNotice(), &PanelPopupStaminaNotice::SendHeart, bSend); }
// Chips go through the same SendHeart as hearts and differ just in the prefab, so a change to that
// method reaches both popups.
void PopupUI::OpenGiftChip(bool bSend) { Show(Prefabs().panelPopupChipNotice(), &PanelPopupStaminaNotice::SendHeart, bSend); }
void PopupUI::OpenSendReqChip(bool bSend) {
    Show(Prefabs().panelPopupSendReqChipList(), &PanelPopupSendReqChipList::IsSendPopup, bSend);
}
// The message is taken by value and moved on, so nothing after Show may read it.
void PopupUI::OpenRewardBox(RewardType type, int item, int amount, std::string message) {
    Show(Prefabs().panelPopupGiftbox(), &PanelPopupGiftbox::SetNewGiftBoxInfo, type, item, amount, std::move(message));
}
// Filled by the same SetNewGiftBoxInfo as the plain reward box. Both prefabs therefore need a
// PanelPopupGiftbox.
void PopupUI::OpenChallengeAllClearRewardBox(RewardType type, int item, int amount, std::string message) {
    Show(Prefabs().panelPopupWeeklyChallengeAllClear(), &PanelPopupGiftbox::SetNewGiftBoxInfo, type, item, amount,
         std::move(message));
}
void PopupUI::OpenAlreadyInvitedFriendsList(const std::vector<std::string>& names) {
    Show(Prefabs().panelPopupAlreadyInvitedFriendsList(), &PanelPopupAlreadyInvitedFriendsList::SetOverlapInviteUser, names);
}
void PopupUI::CloseAlreadyInvitedFriendsList() { CloseNow(Entry::panelPopupAlreadyInvitedFriendsList); }
void PopupUI::OpenSearchNewPlayer(const std::string& name) {
    Show(Prefabs().panelPopupSearchNew(), &PanelPopupSearchNew::FirstName, name);
}
// Without a Facebook login nothing opens, and the caller isn't told.
void PopupUI::OpenSleepFriendPopup() {
    if (AccountManager::Instance()->IsFacebookLogin()) Show(Entry::panelPopupSleepFriends);
}

}  // namespace bowling
