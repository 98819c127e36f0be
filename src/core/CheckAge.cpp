/*
 * Lets a player pass at once if GetSlotToSpin holds or a positive adult mark is stored. Otherwise
 * CheckAdultUser compares the stored lock time with the clock and opens either a notice of the
 * time left or the question for the age. It then returns false, so the caller has to go on from
 * the callback.
 */
#include "core/CheckAge.h"

#include "core/CommonDefine.h"
#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "core/define/Preferences.h"
#include "data/AccountSwitch.h"
#include "engine/storage/Preferences.h"
#include "services/ABTestManager.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(CheckAge, Component)

/// Each player answers for himself. A lock stays, or a child would get round it with another account.
static const AccountSwitch::AtChange change([] { Preferences::Erase(CommonDefine::playerpref_CheckAdultUser); });

bool CheckAge::IsAdultUser() {
    return ABTestManager::Instance()->GetSlotToSpin() || Preferences::Get(CommonDefine::playerpref_CheckAdultUser, 0) > 0;
}

bool CheckAge::CheckAdultUser(const OKCallbackDelegate& OkCallback) {
    constexpr int LockTime = 4 * CommonDefine::HourtoSec;
    if (IsAdultUser()) return true;
    // Without a stored time this stays 0, which is far more than four hours ago, so the age is
    // asked.
    int lockedAt = 0;  // seconds since 1970
    ReadValue(Preferences::Get(CommonDefine::playerpref_CheckAgeTime, "0"), lockedAt);
    const int now = Utility::CurrentUtcTime();
    // Kept as it is, a lock from the future would last longer than four hours.
    if (lockedAt > now) {  // the clock was set back
        Lock();
        lockedAt = now;
    }
    if (now - lockedAt < LockTime) {
        // Locked at 1000 and asked at 4600, this gives 1000 + 14400 - 4600 = 10800, three hours.
        const int left = lockedAt + LockTime - now;
        PopupUI::OpenCheckAgeMsg(LocalMgr::Get("PanelPopupCheckAge2", TimeLeft::Words(TimeSpan::FromSeconds(left))), {});
    } else {
        ShowDatePickerDialog(OkCallback);
    }
    return false;
}

void CheckAge::ShowDatePickerDialog(const OKCallbackDelegate& OkCallback) { PopupUI::OpenCheckAge(OkCallback); }

void CheckAge::Lock() { Preferences::Set(CommonDefine::playerpref_CheckAgeTime, std::to_string(Utility::CurrentUtcTime())); }

}  // namespace bowling
