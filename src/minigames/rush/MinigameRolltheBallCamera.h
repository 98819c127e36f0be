// The eye of the bowling rush.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Has a view for each state of a run. A shake is over by itself: then it looks as before.
class MinigameRolltheBallCamera final : public SceneComponent {
public:
    enum class State { None, Ready, Throw, RePlayReady, AddSpeed, EndSpeed, NormalShake, EndShake, End };

    void InitCamera();
    /// At once, or after what it is doing now.
    void  SetCameraState(State state, bool atOnce);
    State CurrentState() const { return m_state; }
    float GetAnimationLength() const;  ///< in seconds, of the present state

    void PauseCamera();
    void ResumeCamera();

private:
    void Step() override;
    void SetSpeed(float speed);

    State m_state = State::None, m_beforeShake = State::None;
    bool  m_isPause = false;
};

}  // namespace bowling
