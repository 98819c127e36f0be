/*
 * Fills the top bar when a game begins, with the pool as JackpotKingUI last stored it and with the
 * player himself.
 */
#include "minigames/jackpot/PanelGameTopJackpot.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "match/top/PanelGameTopSingle.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PanelGameTopJackpot, PanelGameTopBase)

void PanelGameTopJackpot::OnPlayGame() {
    m_labelChip->SetText(LocalMgr::Get("Number", JackpotKingUI::Instance()->TotalPrize()));
    // Without a player of his own the bar shows the pool alone.
    if (BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true)) panelGameTopSinglePlayer->Play(*me);
}

}  // namespace bowling
