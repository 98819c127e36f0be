// The one camera of the alley: its views between the games, before a throw, along with the ball and at the pins.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
struct Clip;
}

namespace bowling {

class BowlingCamera final : public SceneComponent {
public:
    enum class State {
        Lobby,
        Ready,
        Follow,
        End,
        SingleModeIntro,
        FollowEnd,
        TrickShotModeMyIntro,
        TrickShotModeRivalIntro,
        SagaModeIntro
    };

    using AnimationClip = std::shared_ptr<Clip>;
    /// The views of one throw; any of them may be missing.
    struct GameAnimation {
        AnimationClip readyAnim, followAnim, followEndAnim;
    };

    /// The stage's views: between the games, for own throws and for watched ones.
    void Init(std::vector<AnimationClip> lobbyAnims, AnimationClip readyAnim, AnimationClip followAnim,
              AnimationClip followEndAnim, AnimationClip viewReadyAnim, AnimationClip viewFollowAnim,
              AnimationClip viewFollowEndAnim);

    void StartRound(bool isMine);
    /// Where the next round will begin, at rest.
    void AwaitRound();
    void EndGame();
    void SingleIntro();
    void TrickShotIntro(bool my_turn);

    void StartFollowBall();
    void StopFollowBall();     ///< with the closing view
    void StopFollowEndBall();  ///< stays where it is
    void StopFollow();         ///< the ball of a watched throw is in the gutter

    /// `scalar` is the largest offset.
    void  SetShakeScreen(bool shake, float scalar);
    void  ChangeState(State state);
    void  Reset();
    State CurrentState() const { return m_state; }
    /// The camera goes along the lane and up with the ball, never sideways.
    Vec3 BowlingBallPosition() const;

    Ref<Object> cameraTransform;

private:
    void Wake() override;
    void LateStep() override;
    void PlayAnimation(State state);
    void KeepWidthOf(float aspect);
    void SetGameAnimationClip(GameAnimation* set);
    Vec3 NextShake();

    float                      followLimitLowY = 1.65f;
    std::vector<AnimationClip> singleIntroAnims, m_lobbyAnims;
    GameAnimation              m_defaultAnimation, m_viewAnimation;
    GameAnimation*             m_currentGameAnimation = nullptr;  // the one of the two whose clips the player knows

    State m_state = State::Lobby;
    Vec3  m_awakePosition, m_awakeScale{1, 1, 1}, m_cameraVector;
    Quat  m_awakeRotation, m_viewBefore;  // the latter of the inner camera, when it began to follow
    float m_followTime             = 0;
    int   m_shakeCameraUpdateCount = 0;
    float m_Scalar                 = 0.2f;
    bool  m_isShakeScreen = false, m_isMine = false;

    FIELDS(cameraTransform, followLimitLowY, OPTIONAL(singleIntroAnims))
};

/// The stretch of the lane on which the camera follows the ball; behind it comes the closing view.
class BowlingCameraController : public SceneComponent {
    void         OnTriggerEnter(Collider& other) override;
    void         OnTriggerExit(Collider& other) override;
    virtual void StopFollow(BowlingCamera& camera) { camera.StopFollowBall(); }
};

/// The same for a hundred pins, where the camera stays at the end of the stretch.
class BowlingCameraController100 final : public BowlingCameraController {
    void StopFollow(BowlingCamera& camera) override { camera.StopFollowEndBall(); }
};

}  // namespace bowling
