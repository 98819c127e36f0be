/*
 * Plays one animation clip for each camera state. SetCameraState starts or queues the clip, and
 * Step watches for the end of a normal shake to put the earlier view back. Pausing sets the speed
 * of all clips to 0 and leaves the state alone.
 */
#include "minigames/rush/MinigameRolltheBallCamera.h"

#include "engine/clips/ClipPlayer.h"

namespace bowling {

COMPONENT(MinigameRolltheBallCamera, Component)

using State = MinigameRolltheBallCamera::State;

static std::string_view ClipOf(State state) {
    // Indexed by the value of State, so the order here must follow the enum: AddSpeed is 4 and
    // gives the Accelerate clip.
    static constexpr std::string_view clips[] = {"",
                                                 "minigameRolltheBall_CameraView",
                                                 "minigameRolltheBall_CameraDefaultView",
                                                 "minigameRolltheBall_CameraReplayReady",
                                                 "minigameRolltheBall_CameraAccelerate",
                                                 "minigameRolltheBall_CameraDecelerate",
                                                 "minigameRolltheBall_CameraShake01",
                                                 "minigameRolltheBall_CameraShake02",
                                                 "minigameRolltheBall_CameraEnd"};
    return clips[static_cast<size_t>(state)];
}

void MinigameRolltheBallCamera::InitCamera() {
    m_state = m_beforeShake = State::None;
    ResumeCamera();
}

void MinigameRolltheBallCamera::SetCameraState(State state, bool atOnce) {
    if (state == State::NormalShake) {
        // A shake during a shake plays again but keeps the view remembered first; otherwise the
        // camera would return to the shake itself.
        if (m_state != State::NormalShake) m_beforeShake = m_state;
    } else if (state == m_state) {
        return;
    }
    m_state = state;
    atOnce ? _animation()->Play(ClipOf(state)) : _animation()->Queue(ClipOf(state));
}

void MinigameRolltheBallCamera::Step() {
    if (m_state != State::NormalShake || _animation()->IsPlaying()) return;
    // The state goes back first, because GetAnimationLength reads it; sampling at the full length
    // shows that clip's last pose.
    m_state = m_beforeShake;
    _animation()->Sample(ClipOf(m_state), GetAnimationLength());
}

float MinigameRolltheBallCamera::GetAnimationLength() const { return _animation()->Length(ClipOf(m_state)); }

void MinigameRolltheBallCamera::PauseCamera() {
    m_isPause = true;
    SetSpeed(0);
}
void MinigameRolltheBallCamera::ResumeCamera() {
    if (std::exchange(m_isPause, false)) SetSpeed(1);
}
void MinigameRolltheBallCamera::SetSpeed(float speed) {
    for (int i = 0; i < _animation()->Count(); ++i) _animation()->At(i)->speed = speed;
}

}  // namespace bowling
