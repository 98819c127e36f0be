#include "match/score/PanelTournamentScore.h"

#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelTournamentScore, UIPopupPanel)

void PanelTournamentScore::OnIn(bool) {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers())
        (player->IsMine() ? panelScorePlayerMy : panelScorePlayerRival)->Play(*player);
}

}  // namespace bowling
