/*
 * Runs the alley's camera as a set of states, each of which starts or stops a clip. Init registers
 * the stage's clips and shows the lobby, StartRound picks the set for an own or a watched throw
 * and enters Ready, and the trigger area on the lane leads from Ready to Follow and on to End or
 * FollowEnd. During Follow, LateStep corrects the picture: it carries the object along with an own
 * ball, or turns the inner camera towards a watched one.
 */
#include "simulation/lane/BowlingCamera.h"

#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/define/Lane.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingCamera, Component)
COMPONENT(BowlingCameraController, Component)
COMPONENT(BowlingCameraController100, BowlingCameraController)

static std::string Numbered(const char* name, size_t index) { return name + std::to_string(index); }

void BowlingCamera::Wake() {
    // Reset returns to this pose, so it is taken before a clip can move the object.
    m_awakePosition = _position();
    m_awakeRotation = Owner()->LocalRotation();
    m_awakeScale    = Owner()->LocalScale();
    for (size_t i = 0; i < singleIntroAnims.size(); ++i)
        if (singleIntroAnims[i]) _animation()->Add(Numbered("single_intro", i), singleIntroAnims[i]);
}

void BowlingCamera::Init(std::vector<AnimationClip> lobbyAnims, AnimationClip readyAnim, AnimationClip followAnim,
                         AnimationClip followEndAnim, AnimationClip viewReadyAnim, AnimationClip viewFollowAnim,
                         AnimationClip viewFollowEndAnim) {
    // The old clips are removed by their index, so this has to come before the list is replaced.
    for (size_t i = 0; i < m_lobbyAnims.size(); ++i) _animation()->Remove(Numbered("lobby", i));
    // Has to run while the two sets still hold the old clips, since it reads them through
    // m_currentGameAnimation to know which names to remove.
    SetGameAnimationClip(nullptr);
    m_lobbyAnims = std::move(lobbyAnims);
    for (size_t i = 0; i < m_lobbyAnims.size(); ++i)
        if (m_lobbyAnims[i]) _animation()->Add(Numbered("lobby", i), m_lobbyAnims[i]);
    m_defaultAnimation = {std::move(readyAnim), std::move(followAnim), std::move(followEndAnim)};
    m_viewAnimation    = {std::move(viewReadyAnim), std::move(viewFollowAnim), std::move(viewFollowEndAnim)};
    Reset();
    ChangeState(State::Lobby);
}

void BowlingCamera::SetGameAnimationClip(GameAnimation* set) {
    constexpr std::pair<const char*, AnimationClip GameAnimation::*> Clips[] = {{"ready", &GameAnimation::readyAnim},
                                                                                {"follow", &GameAnimation::followAnim},
                                                                                {"followend", &GameAnimation::followEndAnim}};
    for (const auto& [name, clip] : Clips) {
        // Both sets use the same three names, so the old clip has to go before the new one takes
        // its name.
        if (m_currentGameAnimation && m_currentGameAnimation->*clip) _animation()->Remove(name);
        if (set && set->*clip) _animation()->Add(name, set->*clip);
    }
    m_currentGameAnimation = set;
}

// ---- views ---------------------------------------------------------------------------------------------------------

void BowlingCamera::PlayAnimation(State state) {
    const auto anyOf = [](const char* name, const auto& clips) {
        return clips.empty() ? std::string()
                             : Numbered(name, static_cast<size_t>(Random::Range(0, static_cast<int>(clips.size()))));
    };
    std::string name;
    switch (state) {
        case State::Lobby: name = anyOf("lobby", m_lobbyAnims); break;
        case State::Ready: name = "ready"; break;
        case State::Follow: name = "follow"; break;
        case State::End: name = "followend"; break;
        case State::SingleModeIntro:
        case State::SagaModeIntro: name = anyOf("single_intro", singleIntroAnims); break;
        // The trick shot intros share singleIntroAnims: entry 1 is for the own turn, entry 0 for
        // the rival's.
        case State::TrickShotModeMyIntro: name = Numbered("single_intro", 1); break;
        case State::TrickShotModeRivalIntro: name = Numbered("single_intro", 0); break;
        case State::FollowEnd: return _animation()->Stop();
    }
    // Without a clip of that name the running view goes on, though ChangeState still enters the
    // new state.
    if (!_animation()->Find(name)) return;
    // Each clip along the lane begins where the one before ends. A quick hand or a fast ball cuts that one short.
    constexpr float  Blend    = 0.3f;
    const ClipState* before   = _animation()->Running();
    const bool       isAlong  = state == State::Follow || state == State::End;
    const bool       isCutOff = isAlong && before && before->time < before->Length();
    // A follow clip of length 2 that is left at 1.2 blends into followend over 0.3. After a
    // finished clip, or towards the other views, the change is immediate.
    isCutOff ? _animation()->CrossFade(name, Blend) : _animation()->Play(name);
}

void BowlingCamera::ChangeState(State state) {
    PlayAnimation(state);
    m_state = state;
}

/// On tall phones, too, one sees as much of the width as in a picture of this shape.
void BowlingCamera::KeepWidthOf(float aspect) {
    if (Camera* camera = cameraTransform->Get<Camera>()) camera->leastAspect = aspect;
}

// Leaves m_state as it is, so the callers here go on to ChangeState.
void BowlingCamera::Reset() {
    SetPosition(m_awakePosition);
    Owner()->SetLocalRotation(m_awakeRotation);
    Owner()->SetLocalScale(m_awakeScale);
    KeepWidthOf(0);  // some halls' clips set it
    _animation()->Stop();
}

void BowlingCamera::StartRound(bool isMine) {
    constexpr float ShapeForHundred = 2.f / 3;  // with less of the width the outer pins are missing
    m_isMine                        = isMine;
    Reset();
    // Has to follow Reset, which sets the width back to 0.
    if (GameManager::Instance()->Rules().pinCount == 100) KeepWidthOf(ShapeForHundred);
    // Registers the clips first, or ChangeState would not find "ready" from this set.
    SetGameAnimationClip(isMine ? &m_defaultAnimation : &m_viewAnimation);
    ChangeState(State::Ready);
}

void BowlingCamera::AwaitRound() {
    StartRound(true);
    // Only the clip stops. The state remains Ready, so StartFollowBall can still begin to follow.
    _animation()->Stop();
}

void BowlingCamera::EndGame() {
    Reset();  // from where it followed the last ball, the lobby's views would show nothing
    ChangeState(State::Lobby);
}

void BowlingCamera::SingleIntro() {
    Reset();
    ChangeState(State::SingleModeIntro);
}

void BowlingCamera::TrickShotIntro(bool my_turn) {
    Reset();
    ChangeState(my_turn ? State::TrickShotModeMyIntro : State::TrickShotModeRivalIntro);
}

// ---- along with the ball -------------------------------------------------------------------------------------------

Vec3 BowlingCamera::BowlingBallPosition() const {
    const Ref<BowlingBall> ball     = Prefabs().bowlingBall();
    const Vec3             position = ball ? ball->_position() : Vec3();
    return {0, position.y, position.z};
}

void BowlingCamera::StartFollowBall() {
    // The distance that LateStep keeps for an own ball: with the camera at z -7 and the ball at
    // -10 it is 3, so a ball at -20 puts the camera at -17.
    if (Prefabs().bowlingBall()) m_cameraVector = _position() - BowlingBallPosition();
    // A further entry into the area while following doesn't start the clip again.
    if (m_state != State::Ready) return;
    m_followTime = 0;
    m_viewBefore = cameraTransform->Rotation();
    ChangeState(State::Follow);
}

void BowlingCamera::StopFollowBall() {
    if (m_state != State::Follow) return;
    // Has to come before the change of state, because LateStep does nothing outside Follow.
    LateStep();  // along with the ball to here, or the picture would stop for a moment
    ChangeState(State::End);
}
void BowlingCamera::StopFollowEndBall() {
    if (m_state == State::Follow) ChangeState(State::FollowEnd);
}
void BowlingCamera::StopFollow() {
    // Speed 0 freezes the clip, while the state stays Follow, so LateStep goes on turning towards
    // the ball.
    if (!m_isMine && _animation()->IsPlaying("follow")) _animation()->Find("follow")->speed = 0;
}

void BowlingCamera::SetShakeScreen(bool shake, float scalar) {
    m_shakeCameraUpdateCount = 0;
    m_isShakeScreen          = shake;
    m_Scalar                 = scalar;
}

/// One shaken picture in every three.
Vec3 BowlingCamera::NextShake() {
    // The count runs only while shaking is on; pictures 0, 3, 6 and so on get an offset.
    if (!m_isShakeScreen || m_shakeCameraUpdateCount++ % 3 != 0) return {};
    const auto part = [] { return static_cast<float>(Random::Range(-100, 100)); };
    // The fixed 1 keeps the vector from being zero when both draws are 0, so it can be normalized.
    const Vec3 way  = Vec3(part(), part(), 1).Normalized();
    return way * Random::Range(0.f, m_Scalar);
}

void BowlingCamera::LateStep() {
    if (m_state != State::Follow) return;
    const Vec3 ball = BowlingBallPosition();
    if (m_isMine) {
        Vec3 target = ball + m_cameraVector;
        // A ball that drops must not pull the camera down with it.
        target.y    = std::max(target.y, followLimitLowY);
        SetPosition(target + NextShake());
    } else {
        // An obstacle or a poor line may hold the ball up. The clip would run past it, and look back into the dark.
        constexpr float Behind   = 3;
        constexpr float TurnTime = 0.5f;  // to find the ball, or the picture would jump
        Vec3            eye      = cameraTransform->Position();
        // The ball rolls towards lower z, so a greater z lies behind it: with the ball at -20, an
        // eye at -19 is held back at -17.
        eye.z                    = std::max(eye.z, ball.z + Behind);
        cameraTransform->SetPosition(eye);
        m_followTime += TimeHelper::updateDeltaTime();
        // At a follow time of 0.25 the view is halfway between the old rotation and the ball; from
        // 0.5 on it looks straight at the ball.
        cameraTransform->SetRotation(Lerp(m_viewBefore, Quat::Look(ball - eye), Clamp01(m_followTime / TurnTime)));
        if (m_isShakeScreen) SetPosition(m_awakePosition + NextShake());
    }
}

// ---- the stretch on which it follows -------------------------------------------------------------------------------

/// Not that of the rival, whose lane of quick fire lies within the stretch while the gutters are closed.
static bool IsOwnBall(const Collider& other) {
    return other.Tag() == CommonDefine::tag_ball && other.Owner()->GetAbove<BowlingBall>();
}

void BowlingCameraController::OnTriggerEnter(Collider& other) {
    if (!IsOwnBall(other)) return;
    if (const auto camera = Prefabs().bowlingCamera()) camera->StartFollowBall();
}

void BowlingCameraController::OnTriggerExit(Collider& other) {
    if (!IsOwnBall(other)) return;
    // This calls the controller's own virtual StopFollow, not the camera's method of that name,
    // which only freezes a clip.
    if (const auto camera = Prefabs().bowlingCamera()) StopFollow(*camera);
}

}  // namespace bowling
