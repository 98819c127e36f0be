// How the popups of lobby, title and profiles open.
#include "core/PhaseManager.h"
#include "core/define/Player.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "simulation/score/BowlingPlayer.h"
#include "startup/consent/PanelCheckAge.h"
#include "startup/lobby/PanelPopupUnlockCongratulations.h"
#include "startup/lobby/PanelPopupWebDownload.h"
#include "startup/profile/PanelPopupFriendProfile.h"
#include "startup/profile/PanelPopupMyProfile.h"
#include "startup/title/PanelPopupNewUpdate.h"
#include "ui/Doors.h"

namespace bowling {

using namespace doors;
using CommonDefine::AchievementType;

/// Who is kept away from chance is not asked, and has not answered either.
void PopupUI::OpenCheckAge(const VoidDelegate& ok) {
    // Here `ok` runs before this method returns, so a caller must have finished its own
    // preparations by then.
    if (AccountManager::Instance()->IsDeliberate) return ok();
    Show(Prefabs().panelCheckAge(), &PanelCheckAge::SetOKCallback, ok);
}
void PopupUI::OpenUnlockCongratulations(CommonDefine::UnLockTypes type) {
    // This form of Show takes the prefab, the member that receives the value, and the value
    // itself.
    Show(Prefabs().panelPopupUnlockCongratulations(), &PanelPopupUnlockCongratulations::UnLockType, type);
}
void PopupUI::OpenNewUpdatePopup(const VoidDelegate& next) {
    Show(Prefabs().panelPopupNewUpdate(), &PanelPopupNewUpdate::SetDelegate, next);
}
void PopupUI::OpenPopupWebDownload(int nPage) { Show(Prefabs().panelPopupWebDownload(), &PanelPopupWebDownload::SetPage, nPage); }
void PopupUI::OpenCredits() {
    Show(Entry::panelCredits);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchCredits);
}
void PopupUI::OpenMyProfilePopup() {
    Show(Entry::panelPopupMyProfile);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchProfile);
}
/// For the player himself his own.
void PopupUI::OpenProfilePopup(BowlingPlayer* bowlingPlayer) {
    // Without a player nothing opens and no achievement is notified.
    if (!bowlingPlayer) return;
    // Returns early, so a look at one's own profile counts as TouchProfile and not as
    // TouchOpponentProfile.
    if (bowlingPlayer->IsMine()) return OpenMyProfilePopup();
    Show(Prefabs().panelPopupFriendProfile(), &PanelPopupFriendProfile::SetPlayer, bowlingPlayer);
    AchievementManager::Instance()->NotifyAchievement(AchievementType::TouchOpponentProfile);
}
// IsPopup is asked on the class, so no panel has to be at hand; with neither profile shown this
// does nothing.
void PopupUI::CloseProfilePopup() {
    if (PanelPopupMyProfile::IsPopup) Close(Entry::panelPopupMyProfile);
    if (PanelPopupFriendProfile::IsPopup) Close(Entry::panelPopupFriendProfile);
}
// A static object, so PhaseManager gets the closer without any method here having to hand it over.
static const PhaseManager::Closer profiles(2, PopupUI::CloseProfilePopup);

void PopupUI::OpenWebView(WebPage page) {
    // Set before Show, because the form used here takes no value for the panel: the page has to be
    // in place when the panel opens.
    Instance()->m_webPage = page;
    Show(Entry::panelPopupWebView);
}

}  // namespace bowling
