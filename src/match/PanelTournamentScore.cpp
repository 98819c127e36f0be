/*
 * When the panel comes in, hands each player to the score strip of his side, chosen by IsMine().
 */
#include "match/PanelTournamentScore.h"

#include "simulation/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelTournamentScore, UIPopupPanel)

void PanelTournamentScore::OnIn(bool) {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival)->Play(*player);
}

}  // namespace bowling
