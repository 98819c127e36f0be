// What a jackpot game shows beside the lane.
#include "core/PhaseManager.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotIntro.h"
#include "minigames/jackpot/PanelTurnMarkJackpot.h"
#include "minigames/jackpot/PhaseMinigameJackpotKing.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "net/game/OVNetwork.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using CommonDefine::Phase;

/// The top bar, the intro, and the way out.
class MinigameJackpotKingUI final : public GameUIBase {
public:
    void OnPausePopup() override {
        const auto warning = Prefabs().panelPopupPauseWarning();
        if (!warning->IsActive()) UIPopupPanelManager::PlayPopup(warning);  // minimising asks for it too
    }

private:
    void OnPlay() override {
        // The first two actions both open the warning; only the third sends the request to leave.
        const Action<> warn = Bind<&MinigameJackpotKingUI::OnPausePopup>(this);
        Show(warn, warn, Bind<&MinigameJackpotKingUI::OnClickLeaveGameWarningPopup>(this));
    }
    void OnStop() override {
        Hide();
        // The game may stop while the intro is still on its way out.
        Prefabs().panelJackpoKingIntro()->OutNow();
        StopAll();
    }
    void OnPlayIntro() override { Prefabs().panelJackpoKingIntro()->Play(); }

    // The game is not left here but in the answer, once the server has agreed.
    void OnClickLeaveGameWarningPopup() {
        constexpr float LongestWait = 10;
        UIPopupPanelManager::Instance()->OpenTouchDefence(LongestWait);
        OVNetwork::Instance()->LeaveJackpotKingGameReq(Bind<&MinigameJackpotKingUI::OnLeaveJackpotKingGameAck>(this));
    }
    void OnLeaveJackpotKingGameAck(bool bResult) {
        UIPopupPanelManager::Instance()->CloseTouchDefence();
        // The block on touches is already lifted, so after a refusal the game simply goes on.
        if (!bResult) return;
        const auto* game =
            dynamic_cast<PhaseMinigameJackpotKing*>(PhaseManager::Instance()->GetPhaseBase(Phase::MinigameJackpotKing));
        // Asked before the phase changes. Once a ball has been thrown the entry stays spent, and
        // if the phase is not found nothing is taken back.
        if (game && !game->HasThrown()) JackpotKingUI::Instance()->TakeBackEntry();
        // Set ahead of the phase change, so that it is in place when the main menu is entered.
        PanelMiniGamesMenu::_eMiniGameMode = CommonDefine::MiniGameMode::JackpotKing;
        PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    }
};
COMPONENT(MinigameJackpotKingUI, GameUIBase)

/// From the second frame on a mark opens each.
class MinigameJackpotKingUIScore final : public GameUIScoreBase {
    void OnUpdatePlayer() override {
        const BowlingPlayer& player = *BowlingPlayerManager::Instance()->CurrentPlayer();
        // Frames count from 1 and rounds from 0: frame 1 gets no mark, frame 2 gets one at round 0
        // and none at round 1.
        if (player.CurrentFrame() > 1 && player.CurrentRound() == 0)
            Prefabs().panelTurnMarkJackpot()->Play(player.CurrentFrame(), player.ProfileTexture());
    }
    void OnStop() override { Prefabs().panelTurnMarkJackpot()->OutNow(); }
    // A mark that is still showing must not cover the rolling ball.
    void OnRollBall() override { OnStop(); }
    void OnEndRound() override { UpdateRound(true); }
};
COMPONENT(MinigameJackpotKingUIScore, GameUIScoreBase)

}  // namespace bowling
