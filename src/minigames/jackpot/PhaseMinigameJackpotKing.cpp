/*
 * Takes a jackpot game through three phases: the first prepares alley, hurdles and player, the
 * second plays, the third shows the result. EndRound counts a throw and reports it to the server,
 * but the throw reaches the score board only when the server answers through OnNext or OnOver.
 * OnOver also brings the final score and the chips, which EndGame hands to BowlingGameSystem
 * before it changes to the result.
 */
#include "minigames/jackpot/PhaseMinigameJackpotKing.h"

#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "match/phases/MatchSetup.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotResult.h"
#include "minigames/jackpot/PanelJackpotResultAd.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "modes/obstacles/HurdleManager.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseMinigameJackpotKingReady, PhaseBase)
COMPONENT(PhaseMinigameJackpotKing, PhaseOnlineMatch)
COMPONENT(PhaseMinigameJackpotKingResult, PhaseBase)

using CommonDefine::Phase;

static OVNetwork& Server() { return *OVNetwork::Instance(); }

// ---- getting ready -------------------------------------------------------------------------------------------------

void PhaseMinigameJackpotKingReady::OnEnter() {
    Switch(m_ObjLoading, true);
    Prefabs().bowlingNetworkObjects()->Init(true);
    ReadyAlley(OwnPlayer());
    std::map<uint8_t, int> presets;
    // If a frame came twice, the later preset would win.
    for (const auto& [frame, preset] : JackpotKingUI::Instance()->Presets()) presets[frame] = preset;
    HurdleManager::Instance()->StartGame(presets);  // after ReadyAlley, which forgets them
    BowlingPlayerManager::Instance()->PlayGame(true, ShardConfigInfo::Instance()->JackpotKingEntryFee());
}

void PhaseMinigameJackpotKingReady::Step() {
    Switch(m_ObjLoading, false);
    PhaseManager::Instance()->ChangePhase(Phase::MinigameJackpotKing);
}

// ---- the game ------------------------------------------------------------------------------------------------------

void PhaseMinigameJackpotKing::OnEnter() {
    // Values left from an earlier game would skip the intro and let the new game count before its
    // first throw.
    m_bIsFirstStartUI = true;
    m_hasThrown       = false;
    OpenMatch();
    // The handlers are in place before the match begins, so that an answer to the first throw
    // finds them.
    Server().NotifyNextPlayJackpotKingGameAck = Bind<&PhaseMinigameJackpotKing::OnNext>(this);
    Server().NotifyEndJackpotKingGameAck      = Bind<&PhaseMinigameJackpotKing::OnOver>(this);
    Server().LeaveJackpotKingGameAck          = nullptr;
    BowlingGameSystem::Instance()->ResetLastRoundPlayer();
    BowlingGameSystem::Instance()->PlayGame();
    BeginMatch();
}

void PhaseMinigameJackpotKing::OnLeave(Phase) {
    // EndGame may still be waiting out its pause. If it ran after the phase was left, it would
    // store a result and force the result phase on whatever came next.
    Cancel<&PhaseMinigameJackpotKing::EndGame>();
    Server().NotifyNextPlayJackpotKingGameAck = nullptr;
    Server().NotifyEndJackpotKingGameAck      = nullptr;
    Server().LeaveJackpotKingGameAck          = nullptr;
    LeaveMatch();
    CloseMatch();
}

void PhaseMinigameJackpotKing::OnTurn() {
    if (std::exchange(m_bIsFirstStartUI, false)) gameUI->PlayIntro();
}

// The throw is stored before it is reported, because SendThrow sends m_fallen and ignores the
// count passed to it. The server's answer comes later, and UpdateEndRound then works from these
// stored values instead of looking at the pins again.
void PhaseMinigameJackpotKing::EndRound() {
    const BowlingPins& pins = *Prefabs().bowlingPins().Get();
    m_isGutter              = StopThrow();
    m_fallen                = pins.FallCount();
    m_standing              = pins.PinState();
    m_hasThrown             = true;
    ReportThrow(m_isGutter);
}

// One byte holds up to 255, enough for the hundred pins of a frame.
void PhaseMinigameJackpotKing::SendThrow(int, bool) { Server().NotifyPlayJackpotKingGame(static_cast<uint8_t>(m_fallen)); }

// The answer's own values are not used; it only releases the stored throw for the board.
void PhaseMinigameJackpotKing::OnNext(int, uint8_t, uint8_t) { UpdateEndRound(); }

void PhaseMinigameJackpotKing::OnOver(int, int16_t score, int chips, const COmniataJackpotKing&) {
    constexpr float Pause = 1.5f;
    UpdateEndRound();
    m_i16FinalScore = score;
    m_i32RewardChip = chips;
    // Should the message come twice, only one EndGame stays pending, with the latest score and
    // chips.
    Cancel<&PhaseMinigameJackpotKing::EndGame>();
    CallLater<&PhaseMinigameJackpotKing::EndGame>(Pause);
}

void PhaseMinigameJackpotKing::UpdateEndRound() {
    RecordThrow(m_fallen, m_standing, m_isGutter);
    // The next turn is announced unless this throw has completed the last frame. With two frames,
    // the end of frame 1 and an unfinished frame 2 both go on; once frame 2 is complete, nothing
    // more is announced and OnOver leads to the end.
    if (!m_currentPlayer->IsMaxFrame() || !m_currentPlayer->IsFrameComplete()) OnNotifyNextPlayer(m_currentPlayer->PID);
    gameUIScore->EndRound();
}

void PhaseMinigameJackpotKing::EndGame() {
    constexpr int            Frames    = 2;
    const BowlingScoreBoard& board     = m_currentPlayer->ScoreBoard();
    // A perfect board alone is not enough: it must also have the two frames of a jackpot game.
    const bool               isPerfect = board.IsPerfectGame() && board.MaxFrame() == Frames;
    m_isAllPlayed                      = true;
    BowlingGameSystem::Instance()->EndGame(m_i16FinalScore, 0, isPerfect, true, 0);
    BowlingGameSystem::Instance()->CurrentGameFinalWinChip = m_i32RewardChip;
    BowlingPlayerManager::Instance()->EndGame(false);
    PhaseManager::Instance()->ChangePhase(Phase::MinigameJackpotKingResult);
}

// ---- the result ----------------------------------------------------------------------------------------------------

void PhaseMinigameJackpotKingResult::OnEnter() {
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer());
    Prefabs().bowlingCamera()->AwaitRound();  // the lane on which he has played lies behind the result
    UIPopupPanelManager::Play(Prefabs().panelPopupJackpotKingResult());
}

void PhaseMinigameJackpotKingResult::OnLeave(Phase) {
    // Either popup may be open, depending on how far the player got; one that is already closed is
    // left alone.
    for (const Ref<UIPopupPanel>& panel :
         std::initializer_list<Ref<UIPopupPanel>>{Prefabs().panelPopupJackpotKingResult(), Prefabs().panelJackpotResultAd()})
        if (panel->IsActive()) panel->OutNow();
    // PanelMiniGamesMenu reads this when it comes in, and goes straight on to the jackpot's lobby.
    PanelMiniGamesMenu::_eMiniGameMode = CommonDefine::MiniGameMode::JackpotKing;
}

}  // namespace bowling
