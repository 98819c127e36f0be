// The ball in the bowling rush: it stays where it is while the lane comes at it, and the first wall ends the run.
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
#include "ui/PrefabManager.h"

namespace bowling {

using CommonDefine::HurdleType;
using CameraState = MinigameRolltheBallCamera::State;

static auto RushLane() { return Prefabs().minigameRolltheBallLaneController(); }
static void Show(CameraState state) {
    if (const auto camera = Prefabs().minigameRolltheBallCamera()) camera->SetCameraState(state, true);
}
static void PlayAt(const Ref<Object>& effect, Vec3 place) {
    if (!effect) return;
    effect->SetPosition(place);
    effect->Send("Play", {}, true);
}

void BowlingBall::StartRush() {
    Roll();
    _rigidbody()->freeze = Freeze::Z;
    Show(CameraState::Throw);
    if (const auto lane = RushLane()) lane->BallStart();
}

void BowlingBall::TiltRush(float force) {
    if (!m_isSplitBall && !m_isCollisionHurdle) _rigidbody()->Push({-2 * ModifyTilt(force), 0, 0});
}

void BowlingBall::EnterRush(const Collider& trigger) {
    const std::string& tag = trigger.Tag();
    if (tag != CommonDefine::tag_addforcezone && tag != CommonDefine::tag_jump) return;
    _rigidbody()->Push({0, 450, 0});
    if (const auto lane = RushLane(); lane && tag == CommonDefine::tag_addforcezone) lane->SpeedUp();
}

void BowlingBall::HitRush(const Collider& other, Vec3 point) {
    const auto* hurdle = other.Tag() == CommonDefine::tag_hurdle ? Utility::FindInParents<HurdleBase>(other.Owner()) : nullptr;
    if (!hurdle || m_isCollisionHurdle || m_isCollisionRePlay) return;
    switch (hurdle->hurdleType) {
        case HurdleType::Triangle:
        case HurdleType::TriangleRock:
            if (const auto lane = RushLane()) PlayAt(lane->CollisionEffect, point);
            Show(CameraState::NormalShake);
            break;
        case HurdleType::Cylinder:
        case HurdleType::Hammer:
        case HurdleType::MetalDoor:
        case HurdleType::Rock: StopAtHurdle(point); break;
        default: break;
    }
}

void BowlingBall::StopAtHurdle(Vec3 point) {
    m_isCollisionHurdle = m_isCollisionRePlay = true;

    m_isRoll = false;
    for (BowlingBallAsset* asset : Assets()) asset->Stop();
    _rigidbody()->freeze = Freeze::None;
    _rigidbody()->Push({0, 0, 500});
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
