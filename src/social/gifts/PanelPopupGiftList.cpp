/*
 * Fills the popup from the gift box: one row per gift, a count, a gauge and a notice when there is
 * nothing. OnIn subscribes once, picks the gift box tab and calls Show; after that each change of
 * the box or of the friend list calls Show again, which throws all rows away and builds new ones.
 * A row carries only the index of its gift as text, and OnGift turns that back into a number for
 * the slot.
 */
#include "social/gifts/PanelPopupGiftList.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/input/Input.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "social/friends/FriendManager.h"
#include "social/friends/InviteFriendManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "social/gifts/PanelGiftSlot.h"

namespace bowling {

COMPONENT(PanelPopupGiftList, UIPopupPanel)

void PanelPopupGiftList::OnIn(bool isFirstCall) {
    // Nothing here unsubscribes, so the handlers stay while the popup is closed and one
    // subscription serves all later openings.
    if (isFirstCall) {
        originalObject->SetActive(false);
        GiftBoxManager::Changed += Bind<&PanelPopupGiftList::Show>(this);
        FriendManager::ListChanged += Bind<&PanelPopupGiftList::Show>(this);
    }
    SelectTap(false);
    // Back to the top before Show, because Show keeps whatever place it finds.
    list->MoveTo({});
    Show();
}

void PanelPopupGiftList::SelectTap(bool isFreeChip) {
    checkboxGiftBox->SetOn(!isFreeChip);
    checkboxFreeChip->SetOn(isFreeChip);
    goGiftBox->SetActive(!isFreeChip);
    goFreeChip->SetActive(isFreeChip);
    m_LabelTitle->SetKey(isFreeChip ? "PanelPopupGiftList_Free" : "PanelPopupGiftList_InBox");
    constexpr int HoursADay = 24;
    // The config holds hours and the text is given days: 72 hours / 24 = 3.
    m_LabelFreeChipDesc->SetText(
        LocalMgr::Get("PanelPopupGiftList_FreeDesc", ShardConfigInfo::Instance()->GiftChipExpireHours() / HoursADay));
}

/// As the box is now: gifts come while it is looked at, and go when they are taken.
void PanelPopupGiftList::Show() {
    // The events also reach a closed popup. Nothing is lost by leaving here, as OnIn calls Show at
    // the next opening.
    if (!_activeSelf()) return;
    // A rebuild would take away the very row under the finger. While there are rows and a touch,
    // Show puts itself off and tests again; an empty grid has nothing to lose and is filled at
    // once.
    if (uiGrid->Count() && !Input::Touches().empty()) return CallLater<&PanelPopupGiftList::Show>(0);  // one may be pressed
    const GiftBoxManager& box   = *GiftBoxManager::Instance();
    const int             most  = ShardConfigInfo::Instance()->GftBoxMaxCount();
    // Read before the rows go and put back after the new ones are measured, so the list does not
    // jump while the player reads it.
    const Vec3            place = list->Owner()->LocalPosition();
    uiGrid->AllRemoveScrollContent();
    for (const CGiftBoxInfo& gift : box.MyGiftBox())
        uiGrid->AddScrollContent(std::make_shared<UIScrollContent>(
            UIScrollContent{0, std::to_string(gift.i64GiftIdx), originalObject, Bind<&PanelPopupGiftList::OnGift>(this)}));
    uiGrid->CalculateBounds();
    uiGrid->Refresh();
    list->MoveTo(place);
    // With fewer gifts than before, the old place may lie beyond the new end.
    if (place != Vec3()) list->Restrict();  // what has just opened has no size yet

    goEmpty->SetActive(box.GiftCount() == 0);
    labelCount->SetActive(box.GiftCount() > 0);
    labelCount->SetText(std::to_string(box.GiftCount()));
    m_LabelItemCount->SetText(LocalMgr::Get("PanelPopupGiftList_GiftCount", box.GiftCount(), most));
    // 30 gifts of 120 give 0.25. A limit of 0 would divide by zero, so the gauge stays at 0 then.
    m_SpriteItemCount->SetValue(most > 0 ? static_cast<float>(box.GiftCount()) / static_cast<float>(most) : 0);
}

void PanelPopupGiftList::OnGift(UIScrollContent& content, Object* slot) {
    int64_t index = 0;
    ReadValue(content.id, index);
    slot->Get<PanelGiftSlot>()->Play(index);
}

// Inviting needs a sign-in, so whoever has none is led there instead. The empty callback means
// that no invitation follows by itself: the button has to be pressed again.
void PanelPopupGiftList::OnInvite() {
    AccountManager::Instance()->IsFacebookLogin() ? InviteFriendManager::OpenInviteFriend()
                                                  : FacebookManager::Instance()->Login({}, true);
}

}  // namespace bowling
