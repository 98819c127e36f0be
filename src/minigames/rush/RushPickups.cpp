#include "minigames/rush/RushPickups.h"

#include "core/AudioManager.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(MinigameRolltheBallPin, Component)
COMPONENT(MinigameRolltheBallChip, Component)
COMPONENT(MinigameBowlingRushCoin, Component)
COMPONENT(MinigameBowlingRushDiamond, Component)
COMPONENT(MinigameBowlingRushHurdle3DSound, Component)

/// None once the ball has crashed.
static Ref<MinigameRolltheBallLaneController> RunningLane() {
    const auto lane = Prefabs().minigameRolltheBallLaneController();
    return lane && !lane->bEnd() ? lane : nullptr;
}

// ---- pins ----------------------------------------------------------------------------------------------------------

void MinigameRolltheBallPin::Wake() {
    vPos = _localPosition();
    qQue = Owner()->LocalRotation();
}

void MinigameRolltheBallPin::OnEnabled() {
    SetLocalPosition(vPos);
    Owner()->SetLocalRotation(qQue);
    IsTrigger = true;
    _collider()->SetEnabled(true);
    _rigidbody()->freeze = Freeze::All;
}

void MinigameRolltheBallPin::OnTriggerEnter(Collider& other) {
    if (!IsTrigger || other.Name() != "AudioTrigger") return;
    const auto lane = RunningLane();
    if (!lane) return;
    IsTrigger = false;
    lane->AddPins(_position());
    _collider()->SetEnabled(false);

    // Those at the edge fly over the bank beside them least.
    constexpr float Edge = 0.99f;
    const float     x    = _position().x;
    const int       way  = Random::Range(x < -Edge ? 0 : x > Edge ? -4 : -5, x > Edge ? 1 : 5);
    _rigidbody()->freeze = Freeze::None;
    _rigidbody()->Push({static_cast<float>(way), 5, -20 * lane->GetMoveSpeedRatio()});
    _rigidbody()->Twist({0, 500, 0});
}

// ---- chips, coins, diamonds ----------------------------------------------------------------------------------------

void RushPickup::OnEnabled() {
    SetLocalPosition(vPos);
    IsTrigger = true;
}

void RushPickup::OnTriggerEnter(Collider&) {
    if (!IsTrigger || !RunningLane()) return;
    IsTrigger = false;
    Count();
    SetLocalPosition({0, -5, 0});
}

void MinigameRolltheBallChip::Count() { RunningLane()->AddChips(); }

// ---- sounds --------------------------------------------------------------------------------------------------------

void MinigameBowlingRushHurdle3DSound::OnEnabled() {
    AudioManager::Instance()->IsOnAudioType(AudioType::Effect) ? effectAudioSource->Play() : effectAudioSource->Stop();
}
void MinigameBowlingRushHurdle3DSound::OnDisabled() { effectAudioSource->Stop(); }

void MinigameBowlingRushHurdle3DSound::Step() {
    const auto ball = Prefabs().bowlingBall();
    if (ball && ball->_position().z < _position().z) effectAudioSource->Stop();
}

}  // namespace bowling
