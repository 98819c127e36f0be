/*
 * Shows the compact board of the first player and refills it whenever it comes in, with the window
 * at the current player's frame.
 */
#include "match/score/PanelSingleScore.h"

#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelSingleScore, PanelScore3LineBase)

void PanelSingleScore::Init() {
    const auto players = BowlingPlayerManager::Instance()->AllPlayers();
    if (!players.empty()) panelScorePlayerMy->Init(*players.front());
}

void PanelSingleScore::OnIn(bool) { panelScorePlayerMy->Play(BowlingPlayerManager::Instance()->CurrentPlayer()->CurrentFrame()); }

}  // namespace bowling
