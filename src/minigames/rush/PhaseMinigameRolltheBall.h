// A run of the bowling rush.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"

namespace bowling {

class MinigameBowlingRushUI;

/// Intro, swipe, crash; then the player may pay to roll on, once. What follows is the result.
class PhaseMinigameRolltheBall final : public PhaseBase {
public:
    /// Back to where runs are begun. The result and the pause popup lead there.
    static void ReturnToLobby();

private:
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
    void OnAppPaused(bool paused) override;

    Routine PlayIntro();

    // ---- what the lane reports
    void Stop();
    void StopUI();
    void HurdleSpeedUp();
    void BallStart();

    // ---- what the screens ask for
    void ContinuePlay();
    void TimeOut();
    void ContinueNumber(bool isPause);
    void PopupPauseleaveGame();

    void ContinueBowlingRushAck(int i32ErrorCode);

    Ref<MinigameBowlingRushUI> gameUI;
    bool                       m_IsRePlayCash = false, m_IsLeave = false, m_IsTutorialTilt = false;

    FIELDS(gameUI)
};

}  // namespace bowling
