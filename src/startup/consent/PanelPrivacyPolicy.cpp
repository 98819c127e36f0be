/*
 * Shows one of three consent pages and turns each way out of it into an answer. The page set by
 * SwitchPanel is remembered, since DefaultProcess reads it on back, pause or quit. Answer reports
 * and stores the choice without changing the phase; the buttons and the back key go to the lobby
 * afterwards.
 */
#include "startup/consent/PanelPrivacyPolicy.h"

#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPrivacyPolicy, UIPopupPanel)

static void Report(std::string_view step, std::string_view result) {
    GameZephyn::Instance()->EventGDPREvent(step, result, "privacy_policy_with_ad_consent");
}

void PanelPrivacyPolicy::SwitchPanel(int index) {
    selectedPanelIndex = index;
    // Pages count from 1 in the order of this list: index 2 switches them off, on, off. An index
    // outside 1 to 3 hides all three.
    for (int page = 1; const Ref<Object>& panel : {panelVersion1, panelVersion2, panelVersion3})
        panel->SetActive(page++ == index);
    Report("impression", "");
}

/// The server keeps it, and says at the next sign-in that nobody has to ask any more.
void PanelPrivacyPolicy::Answer(bool isAllowed) {
    // Set on refusal alone; agreeing leaves the flag as it was.
    if (!isAllowed) GDPRManager::Instance()->SetSkipCCPA(true);
    Report("click", isAllowed ? "gave_ad_permission" : "denied_ad_permission");
    OptionManager::Instance()->SetTargetedAds(isAllowed, true);
}

static void GoToLobby() { PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu); }

void PanelPrivacyPolicy::OnAgree() {
    Answer(true);
    GoToLobby();
}
void PanelPrivacyPolicy::OnRefuse() {
    Answer(false);
    GoToLobby();
}
void PanelPrivacyPolicy::OnBackBtn() {
    DefaultProcess();
    GoToLobby();
}

void PanelPrivacyPolicy::OnPrivacyPolicy() {
    Report("click", "privacy_policy");
    PopupUI::OpenWebViewMoreGames();
}
void PanelPrivacyPolicy::OnPolicyLink() {
    if (!ShardConfigInfo::Instance()->PrivacyPolicyURL().empty()) OnPrivacyPolicy();
}
void PanelPrivacyPolicy::OnTermsLink() {
    if (ShardConfigInfo::Instance()->TermsAndConditionsURL().empty()) return;
    Report("click", "privacy_policy");
    PopupUI::OpenWebViewTermsAndConditions();
}

}  // namespace bowling
