/*
 * Takes one run of the bowling rush from entry to exit. OnEnter readies scene, player, ball and
 * camera and hands callbacks to the lane and the UI; from then on those callbacks drive the run.
 * The lane reports the ball's start, faster hurdles and the crash, while the UI asks to continue,
 * to show the result or to leave. m_IsRePlayCash decides where a crash leads, and m_IsLeave mutes
 * the callbacks that check it. OnLeave stops what is still running and puts the scene and the tilt
 * keys back.
 */
#include "minigames/rush/PhaseMinigameRolltheBall.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "engine/input/Desktop.h"
#include "match/phases/OwnPlayer.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "minigames/rush/MinigameBowlingRushUI.h"
#include "minigames/rush/MinigameRolltheBallCamera.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "minigames/rush/PanelBowlingRush.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PhaseMinigameRolltheBall, PhaseBase)

using CameraState = MinigameRolltheBallCamera::State;
using CommonDefine::GameMode;
using CommonDefine::Phase;

void PhaseMinigameRolltheBall::OnEnter() {
    using Self       = PhaseMinigameRolltheBall;
    // Left over from an earlier run, m_IsLeave would mute the callbacks, and m_IsRePlayCash would
    // send the first crash straight to the result.
    m_IsTutorialTilt = m_IsRePlayCash = m_IsLeave = false;

    PrefabManager& scene = Prefabs();
    scene.HideBowlingRail();
    GameManager::Instance()->ChangeGameMode(GameMode::MinigameRolltheBall);
    AccountManager::Instance()->PlayBowlingRushTutorial();

    const auto lane = scene.minigameRolltheBallLaneController();
    const auto eye  = scene.minigameRolltheBallCamera();
    lane->SetActive(true);
    eye->SetActive(true);
    lane->Set(Bind<&Self::Stop>(this), Bind<&Self::StopUI>(this), Bind<&Self::HurdleSpeedUp>(this), Bind<&Self::BallStart>(this));

    BowlingPlayerManager& players = *BowlingPlayerManager::Instance();
    players.Clear();
    players.SetPlayerInfo(OwnPlayer(RankingType::BowlingRush));
    const auto ball = scene.bowlingBall();
    ball->Reset(false);
    ball->Replay();
    ball->BeginRush();
    players.CurrentPlayer()->Play();

    // Holds for this run only: OnLeave calls it again without arguments.
    Input::SetKeyTilt(0.5f, 2);

    gameUI->Init();
    gameUI->SetDelegate(Bind<&Self::ContinuePlay>(this), Bind<&Self::TimeOut>(this), Bind<&Self::ContinueNumber>(this),
                        Bind<&Self::PopupPauseleaveGame>(this));
    eye->InitCamera();
    eye->SetCameraState(CameraState::Ready, true);
    Run(PlayIntro());
}

// Waits out the camera's flight, whose length the camera itself gives.
Routine PhaseMinigameRolltheBall::PlayIntro() {
    co_await Seconds(Prefabs().minigameRolltheBallCamera()->GetAnimationLength());
    // The player may have rolled the ball during the flight; an intro would then come too late.
    if (!Prefabs().bowlingBall()->IsStart()) gameUI->PlayIntro();
}

void PhaseMinigameRolltheBall::OnLeave(Phase) {
    // Comes first, so that a PlayIntro still waiting does not wake up and play on a UI that has
    // been stopped.
    StopAll();
    gameUI->Stop();
    HurdleSetManager::Instance()->UnloadCurrentHurdleSet();
    PrefabManager& scene = Prefabs();
    if (const auto lane = scene.minigameRolltheBallLaneController()) lane->SetActive(false);
    scene.minigameRolltheBallCamera()->InitCamera();
    scene.minigameRolltheBallCamera()->SetActive(false);
    BowlingPlayerManager::Instance()->CurrentPlayer()->Stop();
    scene.bowlingBall()->LeaveRush();
    Input::SetKeyTilt();
}

// Acts only on going away, and only while this phase is on. Coming back changes nothing here; the
// popup waits for the player.
void PhaseMinigameRolltheBall::OnAppPaused(bool paused) {
    if (paused && IsEnter()) gameUI->OnClickLeaveGamePausePopup();
}

void PhaseMinigameRolltheBall::ReturnToLobby() {
    PanelMiniGamesMenu::_eMiniGameMode = CommonDefine::MiniGameMode::MinigameRolltheBall;
    GameManager::Instance()->ChangeGameMode(GameMode::MiniGame);
    PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
}

// ---- what the lane reports -----------------------------------------------------------------------------------------

void PhaseMinigameRolltheBall::BallStart() {
    // Shows the tilt lesson only at a play count of exactly 1. m_IsTutorialTilt keeps a later
    // start of the ball in the same run from showing it again.
    if (m_IsLeave) return;
    gameUI->StopTutorialHand();
    if (m_IsTutorialTilt || AccountManager::Instance()->BowlingRushPlayCount != 1) return;
    m_IsTutorialTilt = true;
    gameUI->PlayTutorialTilt();
}

void PhaseMinigameRolltheBall::HurdleSpeedUp() {
    if (!m_IsLeave) gameUI->HurdleSpeedUp();
}

void PhaseMinigameRolltheBall::StopUI() { gameUI->StopUI(true); }

void PhaseMinigameRolltheBall::Stop() {
    // At the first crash m_IsRePlayCash is false and the continue popup comes. A granted continue
    // sets it, so the second crash goes to the result: one continue a run at most.
    if (m_IsLeave) return;
    m_IsRePlayCash ? gameUI->PlayResult() : gameUI->PlayContinuePopup();
}

// ---- rolling on ----------------------------------------------------------------------------------------------------

void PhaseMinigameRolltheBall::ContinuePlay() {
    if (m_IsLeave) return;
    // Set before the request goes out, so that the answer finds its handler.
    OVNetwork::Instance()->ContinueBowlingRushAck = Bind<&PhaseMinigameRolltheBall::ContinueBowlingRushAck>(this);
    OVNetwork::Instance()->ContinueBowlingRushGameReq();
}

void PhaseMinigameRolltheBall::TimeOut() {
    if (!m_IsLeave) gameUI->PlayResult();
}

void PhaseMinigameRolltheBall::ContinueBowlingRushAck(int i32ErrorCode) {
    // The answer may come after the phase has been left, when there is no run to go on with.
    if (!IsEnter()) return;
    // A refusal hands over TimeOut as the next step, so the run ends with the result just as if
    // the player had let the offer pass.
    if (i32ErrorCode != static_cast<int>(COMMON_ERROR_CODE::ERROR_SUCCESS))
        return PanelBowlingRush::TellRefusal(i32ErrorCode, Bind<&PhaseMinigameRolltheBall::TimeOut>(this));
    // Set only once the server has agreed; a refused request does not use up the continue.
    m_IsRePlayCash = true;
    Prefabs().minigameRolltheBallCamera()->SetCameraState(CameraState::RePlayReady, true);
    gameUI->PalyContinueNumber(false);
}

/// After a pause the ball goes on as it was, also in the middle of a jump. After a crash it begins anew, and nothing stops it for
/// a while.
void PhaseMinigameRolltheBall::ContinueNumber(bool isPause) {
    if (m_IsLeave) return;
    const auto ball = Prefabs().bowlingBall();
    if (isPause) {
        ball->PauseStart();
        Prefabs().minigameRolltheBallLaneController()->BallStart();
    } else {
        constexpr float Safe = 3;
        // The same two calls as in OnEnter, but without BeginRush: the run is still on, and
        // LeaveRush comes only in OnLeave.
        ball->Reset(false);
        ball->Replay();
        ball->PassThrough(Safe);
        ball->StartBall({}, {});
    }
    ball->PlayBowlingRushBallAudio();
}

void PhaseMinigameRolltheBall::PopupPauseleaveGame() {
    // Set before anything else, so that a late report from the lane opens no popup while the phase
    // is changing.
    m_IsLeave                                = true;
    OVNetwork::Instance()->EndBowlingRushAck = nullptr;
    // Five zeros: the server hears that the run is over, but nothing of what was reached in it.
    // The handler was dropped just before, so the answer does not lead to a result.
    OVNetwork::Instance()->EndBowlingRushGameReq(0, 0, 0, 0, 0);
    ReturnToLobby();
}

}  // namespace bowling
