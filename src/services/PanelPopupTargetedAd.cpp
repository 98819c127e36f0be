/*
 * Puts the question about targeted adverts on one of two pages and turns each answer into a
 * reported event and, where the choice changes, a stored option. SetPanelIndex picks the page and
 * keeps the callback, so it has to come before any answer that calls it.
 */
#include "services/PanelPopupTargetedAd.h"

#include "core/OptionManager.h"
#include "services/GDPRManager.h"
#include "services/GameZephyn.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelPopupTargetedAd, UIPopupPanel)

void PanelPopupTargetedAd::SetPanelIndex(int index, const Action<bool>& callback) {
    goPanelMain1->SetActive(index == 1);
    goPanelMain2->SetActive(index != 1);
    m_callback = callback;
}

void PanelPopupTargetedAd::OnIn(bool) { Report("impression", ""); }
void PanelPopupTargetedAd::OnUpdate() {
    // The back key refuses on page 1, but on page 2 it leaves the adverts switched on.
    if (IsBackPressed()) goPanelMain1->IsSelfActive() ? OnNoThanks() : OnKeep();
}

void PanelPopupTargetedAd::Report(std::string_view step, std::string_view result) const {
    GameZephyn::Instance()->EventGDPREvent(step, result, m_context);
}

void PanelPopupTargetedAd::OnNoThanks() {
    Report("click", "denied_ad_permission");
    OptionManager::Instance()->SetTargetedAds(false, true);
    OutNow();
    // A refusal need not mean false: GDPRManager decides what the asker hears.
    m_callback(GDPRManager::Instance()->ConsentTargetedVideoAdOfferWallNotNow());
}
void PanelPopupTargetedAd::OnYes() {
    Report("click", "gave_ad_permission");
    OptionManager::Instance()->SetTargetedAds(true, true);
    OutNow();
    m_callback(true);
}

// Nothing has changed, so no option is written.
void PanelPopupTargetedAd::OnKeep() {
    Report("click", "gave_ad_permission");
    OutNow();
    m_callback(true);
}
void PanelPopupTargetedAd::OnRevoke() {
    Report("click", "denied_ad_permission");
    OptionManager::Instance()->SetTargetedAds(false, true);
    GDPRManager::Instance()->SetSessionCount(1);
    OutNow();
}

void PanelPopupTargetedAd::OnPolicyLink() { PopupUI::OpenWebViewMoreGames(); }

}  // namespace bowling
