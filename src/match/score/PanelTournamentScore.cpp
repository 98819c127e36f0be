/*
 * Fills the sheets of both players each time the panel comes in, and closes the shown popup when
 * the player continues.
 */
#include "match/score/PanelTournamentScore.h"

#include "simulation/score/BowlingPlayerManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelTournamentScore, UIPopupPanel)

void PanelTournamentScore::OnIn(bool) {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival)->Play(*player);
}

void PanelTournamentScore::OnContinue() { UIPopupPanelManager::CloseShown(); }

}  // namespace bowling
