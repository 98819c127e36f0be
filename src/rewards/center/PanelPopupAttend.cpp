/*
 * Draws the attendance calendar for the current day, marks it as seen, and may lead on to the main
 * event popup when it closes. OnIn finds the day slots below the panel, hands each its reward and
 * today's number, and fills the labels from the same attendance data. OnOut opens the next popup
 * if its three conditions hold together.
 */
#include "rewards/center/PanelPopupAttend.h"

#include "core/AudioManager.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/AttendanceManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/center/PanelPopupAttendSlot.h"
#include "services/ABTestManager.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupAttend, UIPopupPanel)

void PanelPopupAttend::OnIn(bool) {
    AttendanceManager& book  = *AttendanceManager::Instance();
    const int          today = book.GetCurrentDays();
    for (PanelPopupAttendSlot* slot : Owner()->GetAllBelow<PanelPopupAttendSlot>(Among::All))
        slot->Play(book.GetRewardInfo(std::to_string(slot->Day())).get(), today);
    // Marking the calendar as shown for this player and clearing the flag both happen on opening,
    // not on closing.
    book.SetShown(AccountManager::Instance()->PID);
    AccountManager::Instance()->CanPlayAttendance = false;

    labelDay->SetText(LocalMgr::Get("Attend_Day", today));
    const auto  gift    = book.GetRewardInfo(std::to_string(today));
    // A missing reward and a kind without an icon both leave picture null, which hides the sprite
    // and the count.
    const char* picture = gift ? PanelPopupAttendSlot::IconOf(*gift) : nullptr;
    spriteGift->SetActive(picture);
    labelCount->SetActive(picture);
    if (picture) spriteGift->SetSprite(picture);
    if (gift) labelCount->SetText(LocalMgr::Get("NumberX", gift->Count));

    const auto date = [](DateTime time) { return LocalMgr::Get("Attend_Date", time); };
    labelRemainNextAttendanceTime->SetText(book.HasNextAttendance() ? LocalMgr::Get("Attend_Next", date(book.NextAttendance()))
                                                                    : "-");
    labelRemainExpireAttendanceTime->SetText(LocalMgr::Get("Attend_End", date(book.ExpireAttendance())));
    AudioManager::Instance()->PlayAudioClip(audioStamp, AudioType::Effect);
}

/// Offers are not for those who still learn.
static bool IsReadyForOffers() {
    const AccountManager& account = *AccountManager::Instance();
    if (!account.IsNewInstaller) return true;
    // With the new tutorial a new installer needs a second connection and a won tutorial: at
    // ConnectCount 1 the answer is no, even after the win.
    return ABTestManager::Instance()->GetTutorialNewVersion() ? account.ConnectCount >= 2 && account.IsTutorialWin
                                                              : account.ClearBeginnerTutorial;
}

void PanelPopupAttend::OnOut() {
    if (!PopupUI::Instance()->CanOpenMainEventPopup || !IsReadyForOffers() || !Patience::Bears(Patience::Wish)) return;
    PopupUI::OpenPopupMainEvent();
}

}  // namespace bowling
