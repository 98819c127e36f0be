#include "rewards/events/PanelPopupSurveyEvent.h"

#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"

namespace bowling {

COMPONENT(PanelPopupSurveyEvent, UIPopupPanel)

constexpr const char *m_PlayerPrefs_SurveyCheck    = "PlayerPrefs_SurveyUseCheck",
                     *m_PlayerPrefs_SurveyDayCheck = "PlayerPrefs_SurveyDayCheck";

/// The day is kept as a number, which reads the same in any language.
bool PanelPopupSurveyEvent::IsValidSurvey() {
    if (Settings::Text("SurveyUrl").empty() || !ShardConfigInfo::Instance()->IsSurveyCheckTime()) return false;
    if (Preferences::Get(m_PlayerPrefs_SurveyCheck, 0) > 0) return false;
    const std::string today = std::to_string(Utility::DayCount());
    if (Preferences::Get(m_PlayerPrefs_SurveyDayCheck, "") == today) return false;
    Preferences::Set(m_PlayerPrefs_SurveyDayCheck, today);
    return true;
}

/// By the number that others may know: the account id would be as good as a password.
void PanelPopupSurveyEvent::OnSurvey() {
    Service<Device>().OpenLink(Settings::Text("SurveyUrl") + "?UniqueID=%5B" + AccountManager::Instance()->GameID() + "%5D");
    Preferences::Set(m_PlayerPrefs_SurveyCheck, 1);
    OutNow();
}

}  // namespace bowling
