/*
 * Offers to go on for cash and reports the choice through two callbacks. SetClearScore must supply
 * them before a button or the back key is used; OnOut drops them.
 */
#include "modes/challenge/PanelPopupSagaContinue.h"

#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Label.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupSagaContinue, UIPopupPanel)

static int Price() { return ShardConfigInfo::Instance()->ChallengeSagaContinueCash(); }

void PanelPopupSagaContinue::SetClearScore(int nScore, const Action<>& continueGame, const Action<>& close) {
    OnContinueGameDelegate = continueGame;
    OnCloseDelegate        = close;
    m_labelSagaInfo->SetText(LocalMgr::Get("PanelPopupSagaContinue_LabeScroeInfo", nScore));
}

void PanelPopupSagaContinue::OnIn(bool) {
    if (m_labelRetryPrice) m_labelRetryPrice->SetText(std::to_string(Price()));
}
void PanelPopupSagaContinue::OnUpdate() {
    if (IsBackPressed()) OnCloseDelegate();
}
void PanelPopupSagaContinue::OnOut() { OnContinueGameDelegate = OnCloseDelegate = nullptr; }

void PanelPopupSagaContinue::OnRetry() {
    // With too little cash the shop opens and the popup stays, so the player can try again.
    if (AccountManager::Instance()->Cash < Price()) return ShopUI::OpenCashShop();
    // Called before leaving, because OnOut empties the callback.
    OnContinueGameDelegate();
    OutNow();
}

}  // namespace bowling
