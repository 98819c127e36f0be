// The ball in the bowling rush: it stays where it is while the lane comes at it, and the first wall ends the run.
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "core/Utility.h"
#include "core/define/Lane.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "minigames/rush/MinigameRolltheBallCamera.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "modes/obstacles/HurdleBase.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/ball/BowlingBallAsset.h"
#include "simulation/ball/BowlingBallAudio.h"
#include "ui/MultiParticlSystem.h"
#include "ui/PrefabManager.h"

namespace bowling {

using CommonDefine::HurdleType;
using CameraState = MinigameRolltheBallCamera::State;

static auto RushLane() { return Prefabs().minigameRolltheBallLaneController(); }
static void Show(CameraState state, bool atOnce = true) {
    if (const auto camera = Prefabs().minigameRolltheBallCamera()) camera->SetCameraState(state, atOnce);
}
static void PlayAt(const Ref<MultiParticlSystem>& effect, Vec3 place) {
    if (!effect) return;
    effect->SetPosition(place);
    effect->Play();
}

// ---- its own air ---------------------------------------------------------------------------------------------------

static constexpr float Drag = 0.65f, Weight = 3;  // it answers the tilt at once, and comes down soon

void BowlingBall::BeginRush() {
    _rigidbody()->drag   = Drag;
    _rigidbody()->weight = Weight;
    m_passTime           = 0;
    Owner()->Child("AudioTrigger")->SetActive(true);
}

void BowlingBall::LeaveRush() {
    _rigidbody()->drag   = 0;
    _rigidbody()->weight = 1;
    _rigidbody()->freeze = Freeze::None;
    m_passTime           = 0;
    Replay();
    SetCollider(true);
    Owner()->Child("AudioTrigger")->SetActive(false);
}

// ---- it rolls ------------------------------------------------------------------------------------------------------

void BowlingBall::StartRush() {
    Roll();
    _rigidbody()->freeze = Freeze::Z;
    _rigidbody()->drag   = Drag;
    const auto lane      = RushLane();
    Show(lane && lane->Speed().IsRide() ? CameraState::AddSpeed : CameraState::Throw, false);
    if (lane) lane->BallStart();
}

void BowlingBall::StepRush() {
    if (!m_isRoll) return;
    Body&       body     = *_rigidbody();
    Vec3        velocity = body.Velocity();
    const float fastest  = ShardConfigInfo::Instance()->BowlingRush_ball_xcontrollmax();
    if (std::fabs(velocity.x) > fastest) body.SetVelocity({std::copysign(fastest, velocity.x), velocity.y, velocity.z});
    if (m_passTime <= 0) return;

    // What lets it through walls lets it through floor and banks, too: it keeps to the lane by itself.
    constexpr float Bank   = 1.2f;
    const Vec3      place  = _position();
    const float     edge   = Bank - m_BallRadius;
    const bool      isDown = place.y <= m_BallRadius + 0.01f && velocity.y <= 0;
    m_passTime -= TimeHelper::fixedDeltaTime();
    SetCollider(m_passTime <= 0);
    body.freeze = isDown && m_passTime > 0 ? Freeze::Z | Freeze::Y : Freeze::Z;
    if (std::fabs(place.x) <= edge && place.y >= m_BallRadius) return;
    SetPosition({std::clamp(place.x, -edge, edge), std::max(place.y, m_BallRadius), place.z});
    body.SetVelocity({std::fabs(place.x) > edge ? 0 : velocity.x, std::max(velocity.y, 0.f), 0});
}

void BowlingBall::TiltRush(float force) {
    const auto lane = RushLane();
    if (!m_isSplitBall && !m_isCollisionHurdle && lane) _rigidbody()->Push({-lane->Speed().Steering() * ModifyTilt(force), 0, 0});
}

/// What lies flat on the lane throws it up. Two plates side by side do so once.
void BowlingBall::TouchRush(const Collider& trigger) {
    const bool isArrow = trigger.Tag() == CommonDefine::tag_addforcezone;
    if (!isArrow && trigger.Tag() != CommonDefine::tag_jump) return;
    constexpr float Force    = 450;
    Body&           body     = *_rigidbody();
    const Vec3      velocity = body.Velocity();
    if (velocity.y > 1) return;
    body.SetVelocity({velocity.x, Force * TimeHelper::fixedDeltaTime() / body.mass, 0});
    if (const auto lane = RushLane(); lane && isArrow) lane->SpeedUp();
}

// ---- it hits something ---------------------------------------------------------------------------------------------

void BowlingBall::HitRush(const Collider& other, Vec3 point) {
    const auto* hurdle = other.Tag() == CommonDefine::tag_hurdle ? Utility::FindInParents<HurdleBase>(other.Owner()) : nullptr;
    if (!hurdle || m_passTime > 0 || m_isCollisionHurdle || m_isCollisionRePlay) return;
    if (auto* audio = Owner()->Get<BowlingBallAudio>()) audio->PlayHurdleAudio(other);
    switch (hurdle->hurdleType) {
        case HurdleType::Triangle:
        case HurdleType::TriangleRock: return Bounce(other, point);
        case HurdleType::Cylinder:
        case HurdleType::Hammer:
        case HurdleType::MetalDoor:
        case HurdleType::Rock: return StopAtHurdle(other, point);
        default: return;
    }
}

/// The wedge itself shifts the ball by no more than its own width, which nobody would feel.
void BowlingBall::Bounce(const Collider& wedge, Vec3 point) {
    constexpr float Aside  = 2;
    Body&           body   = *_rigidbody();
    const bool      isLeft = _position().x > wedge.GetBounds().center.x;
    body.SetVelocity(body.Velocity() + Vec3(isLeft ? Aside : -Aside, 0, 0));
    if (const auto lane = RushLane()) PlayAt(lane->CollisionEffect, point);
    Show(CameraState::NormalShake);
}

void BowlingBall::StopAtHurdle(const Collider& wall, Vec3 point) {
    m_isCollisionHurdle = m_isCollisionRePlay = true;

    m_isRoll = false;
    for (BowlingBallAsset* asset : Assets()) asset->Stop();

    // A fast wall is past the ball's middle before anybody hears of the hit.
    const Bounds bounds = wall.GetBounds();
    const Vec3   place  = _position();
    SetPosition({place.x, place.y, std::max(place.z, bounds.center.z + bounds.extents.z + m_BallRadius)});
    Body& body  = *_rigidbody();
    body.freeze = Freeze::None;
    body.drag   = 0.9999f;  // it comes to rest before it is out of sight
    body.SetVelocity({});
    body.Push({0, 0, 500});
    if (const auto lane = RushLane()) {
        lane->StopUI();
        PlayAt(lane->CollisionEndEffect, point);
        lane->OnEnd();
    }
    Run(EndRush());
}

Routine BowlingBall::EndRush() {
    Show(CameraState::EndShake);
    co_await Seconds(0.25f);
    Show(CameraState::End);
    co_await Seconds(1.7f);
    if (const auto lane = RushLane()) lane->Stop();
}

void BowlingBall::ChangeBallRotationSpeed(float fSpeed) {
    for (BowlingBallAsset* asset : Assets()) asset->SetRollSpeed(fSpeed);
}

void BowlingBall::PlayBowlingRushBallAudio() {
    if (auto* audio = Owner()->Get<BowlingBallAudio>()) audio->PlayBowlingRushBallAudio();
}

}  // namespace bowling
