/*
 * Offers one more jackpot game for a film. No, or the back key, leads to the main menu. Yes checks
 * the season again and shows the film, and only the end Watched sends the request to join, with
 * the film as payment.
 */
#include "minigames/jackpot/PanelJackpotResultAd.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "services/RewardFilm.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelJackpotResultAd, UIPopupPanel)

void PanelJackpotResultAd::OnUpdate() {
    if (IsBackPressed()) OnNo();
}

void PanelJackpotResultAd::OnNo() {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::Mainmenu);
}

/// The season may end while he thinks it over.
void PanelJackpotResultAd::OnYes() {
    if (!JackpotKingUI::Instance()->IsSeasonOn()) return PopupUI::OpenNoJackpot();
    RewardFilm::Instance()->Show(Film::JackpotKing, "jackpot-king", Bind<&PanelJackpotResultAd::OnFilmEnd>(this));
}

void PanelJackpotResultAd::OnFilmEnd(FilmEnd end) {
    // Any other end does nothing here, so no game is joined.
    if (end == FilmEnd::Watched) JackpotKingUI::Instance()->JoinJackpotKingGameReq(EMINI_GAME_COST_TYPE::ViewAD);
}

}  // namespace bowling
