/*
 * Connects a run of the rush with its popups and buttons. Pausing freezes ball, camera and hurdles
 * and sets m_BallPause; closing the popup that caused it spends that flag on a countdown, and the
 * end of the countdown sets camera and hurdles going and reports to the run. After a crash the run
 * asks for the continue offer, the countdown or the result from outside. The callbacks from
 * SetDelegate have to be there before any of these popups can answer.
 */
#include "minigames/rush/MinigameBowlingRushUI.h"

#include "data/AccountManager.h"
#include "match/top/PanelBtn.h"
#include "match/top/PanelPlayingTutorial.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "minigames/rush/MinigameBowlingRushIntro.h"
#include "minigames/rush/MinigameRolltheBallCamera.h"
#include "minigames/rush/PanelBowlingRushResult.h"
#include "minigames/rush/PanelGameTopBowlingRush.h"
#include "minigames/rush/PanelPopupBowlingRushContinue.h"
#include "minigames/rush/PanelPopupBowlingRushContinueNumber.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "shop/equipment/PanelPopupChangeEquipment.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(MinigameBowlingRushUI, Component)

using Self = MinigameBowlingRushUI;

static bool IsRolling() {
    const auto ball = Prefabs().bowlingBall();
    return ball && ball->IsRoll();
}

// Clears what an earlier run may have left in the flags, and hands the top panel its ball-changing
// callbacks before that panel plays.
void MinigameBowlingRushUI::Init() {
    m_BallPause = m_isStopUI = false;
    const auto top           = Prefabs().panelBowlingRushTop();
    const auto btn           = Prefabs().panelBtn();
    btn->SetActive(true);
    btn->SetPauseBtnClickDelegate(Bind<&Self::OnClickLeaveGamePausePopup>(this));
    UIPopupPanelManager::Play(top, {btn});
    top->onOpenChangeBall  = Bind<&Self::OpenChangeBall>(this);
    top->onCloseChangeBall = Bind<&Self::CloseChangeBall>(this);
    top->Play();
}

void MinigameBowlingRushUI::Stop() {
    StopAll();
    m_BallPause = false;  // popups that are closed now must not count down
    Prefabs().panelBowlingRushTop()->Out();
    Prefabs().panelBtn()->Out();
    Prefabs().panelminigameRolltheBallStart()->OutNow();
}

void MinigameBowlingRushUI::SetDelegate(const Action<>& continuePlay, const Action<>& timeOut, const Action<bool>& continueNumber,
                                        const Action<>& leaveGame) {
    m_continuePlayDelegate   = continuePlay;
    m_TimeOutDelegate        = timeOut;
    m_continueNumberDelegate = continueNumber;
    m_leaveGameDelegate      = leaveGame;
}

void MinigameBowlingRushUI::Step() {
    // With a popup open the level is not 0, so the back key does not ask for the pause warning on
    // top of it.
    if (InputHelper::IsPressedBackButton() && UIPopupPanelManager::CurrentLevel() == 0 &&
        Prefabs().panelBowlingRushTop()->IsActive())
        OnClickLeaveGamePausePopup();
}

// ---- hints ---------------------------------------------------------------------------------------------------------

void MinigameBowlingRushUI::PlayIntro() {
    Prefabs().panelminigameRolltheBallStart()->Play();
    constexpr float LooksFor = 2;
    if (AccountManager::Instance()->BowlingRushPlayCount == 1) CallLater<&Self::PlayTutorialHand>(LooksFor);
}

// Two seconds have gone by since the intro, so the ball is looked at again: a player who has
// already thrown needs no hand.
void MinigameBowlingRushUI::PlayTutorialHand() {
    if (!Prefabs().bowlingBall()->IsStart()) Prefabs().panelBowlingRushTop()->PlayTutorialHand();
}
void MinigameBowlingRushUI::StopTutorialHand() { Prefabs().panelBowlingRushTop()->StopTutorialHand(); }
void MinigameBowlingRushUI::PlayTutorialTilt() { Prefabs().panelPlayingTutorial()->Play(); }
void MinigameBowlingRushUI::HurdleSpeedUp() { Prefabs().panelBowlingRushTop()->SpeedPlay(); }

// ---- pausing -------------------------------------------------------------------------------------------------------

void MinigameBowlingRushUI::SetPause() {
    // This flag is the sole sign that a countdown is owed. It is set here, together with the three
    // things that are frozen.
    m_BallPause = true;
    Prefabs().bowlingBall()->PauseStop();
    Prefabs().minigameRolltheBallCamera()->PauseCamera();
    HurdleSetManager::Instance()->PauseHurdle();
}

void MinigameBowlingRushUI::OnClickLeaveGamePausePopup() {
    const auto popup = Prefabs().panelPopupPauseWarning();
    // While the buttons are taken away, or the warning is already up, another request does
    // nothing. A ball that is not rolling is not frozen, so closing the warning then starts no
    // countdown.
    if (m_isStopUI || popup->IsActive()) return;
    if (IsRolling()) SetPause();
    popup->SetLeaveGameDelegate(Bind<&Self::OnClickLeaveGameWarningPopup>(this));
    popup->SetRestartGameDelegate(Bind<&Self::OnClickRestartGameWarningPopUp>(this));
    UIPopupPanelManager::PlayPopup(popup);
}

void MinigameBowlingRushUI::OnClickLeaveGameWarningPopup() {
    // Cleared before leaving, so that no later close of the ball change starts a countdown for a
    // run that is over.
    m_BallPause = false;
    m_leaveGameDelegate();
}

/// While balls are being changed, closing that popup lets the ball roll on.
void MinigameBowlingRushUI::OnClickRestartGameWarningPopUp() {
    if (Prefabs().panelBowlingRushTop()->IsChangingBall()) return;
    CloseChangeBall();
}

void MinigameBowlingRushUI::OpenChangeBall() {
    if (IsRolling()) SetPause();
}
void MinigameBowlingRushUI::CloseChangeBall() {
    // The exchange makes the countdown start once for each pause: a second close finds false and
    // does nothing.
    if (std::exchange(m_BallPause, false)) PalyContinueNumber(true);
}

// ---- after a crash -------------------------------------------------------------------------------------------------

void MinigameBowlingRushUI::PlayContinuePopup() {
    const auto offer = Prefabs().panelPopuplBowlingRushContinue();
    offer->SetDelegate(m_continuePlayDelegate, m_TimeOutDelegate);
    UIPopupPanelManager::PlayPopup(offer);
}

void MinigameBowlingRushUI::PalyContinueNumber(bool isPause) {
    const auto countdown = Prefabs().panelPopuplBowlingRushContinueNumber();
    countdown->SetDelegate(Bind<&Self::OnContinueNumberPopup>(this), isPause);
    Run(OpenNext(countdown.Get()));
    // After a pause the camera stays frozen until the countdown ends; otherwise it moves again
    // while the numbers are still to come.
    if (!isPause) Prefabs().minigameRolltheBallCamera()->ResumeCamera();
}

// Resuming the camera a second time is harmless, as it acts only when paused. The ball is not
// touched here: the run learns through isPause which kind of stop has ended.
void MinigameBowlingRushUI::OnContinueNumberPopup(bool isPause) {
    StopUI(false);
    Prefabs().minigameRolltheBallCamera()->ResumeCamera();
    HurdleSetManager::Instance()->ResumeHurdle();
    m_continueNumberDelegate(isPause);
}

void MinigameBowlingRushUI::PlayResult() { Run(OpenNext(Prefabs().panelBowlingRushResult().Get())); }

/// Once the popup before has gone: two of them would darken the lane twice.
Routine MinigameBowlingRushUI::OpenNext(UIPopupPanel* popup) {
    const Ref<UIPopupPanel> next(popup);
    co_await Until([] { return UIPopupPanelManager::CurrentLevel() == 0; });
    UIPopupPanelManager::PlayPopup(next);
}

Routine MinigameBowlingRushUI::SwitchButtons(bool isStop) {
    co_await EndOfFrame();
    // The flag that blocks the pause warning is set at the end of this routine, so a warning
    // opened in the frame of the crash can still be up and is closed here.
    if (const auto pause = Prefabs().panelPopupPauseWarning(); isStop && pause->IsActive()) pause->OutNow();
    Prefabs().panelBowlingRushTop()->ChangeBallEnable(!isStop);
    Prefabs().panelBtn()->SetActive(!isStop);
    m_isStopUI = isStop;
}

}  // namespace bowling
