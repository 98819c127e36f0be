// Turns what happens in a run of the bowling rush into work for its screens.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class UIPopupPanel;

/// Whoever pauses gets a countdown before the ball rolls on.
class MinigameBowlingRushUI final : public SceneComponent {
public:
    void Init();
    void Stop();
    void SetDelegate(const Action<>& continuePlay, const Action<>& timeOut, const Action<bool>& continueNumber,
                     const Action<>& leaveGame);

    /// The pause button, the back key, or the game is put aside.
    void OnClickLeaveGamePausePopup();
    void PlayIntro();
    void StopTutorialHand();
    void PlayTutorialTilt();
    void HurdleSpeedUp();
    void PlayContinuePopup();
    void PalyContinueNumber(bool isPause);
    void PlayResult();
    /// Takes the buttons away after a crash, or gives them back, when the frame is over.
    void StopUI(bool isStop) { Run(SwitchButtons(isStop)); }

private:
    void    Step() override;
    Routine SwitchButtons(bool isStop);
    Routine OpenNext(UIPopupPanel* popup);
    void    PlayTutorialHand();

    // ---- pausing
    void SetPause();
    void OnClickLeaveGameWarningPopup();
    void OnClickRestartGameWarningPopUp();
    void OpenChangeBall();
    void CloseChangeBall();
    void OnContinueNumberPopup(bool isPause);

    Action<>     m_continuePlayDelegate, m_TimeOutDelegate, m_leaveGameDelegate;
    Action<bool> m_continueNumberDelegate;
    bool         m_BallPause = false;  // the ball waits for its countdown
    bool         m_isStopUI  = false;
};

}  // namespace bowling
