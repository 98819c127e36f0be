// What the ball takes along on the lane of the bowling rush, and what hums there.
#include "core/AudioManager.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/PrefabManager.h"

namespace bowling {

/// Flies away when the ball rolls through it. Its body lies on its side, so that it tumbles.
class MinigameRolltheBallPin final : public SceneComponent {
    void Wake() override;
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;

    Vec3 vPos;
    Quat qQue;
    bool IsTrigger = true;  // it stands
};

/// Vanishes when the ball touches it. A coin or a diamond counts nothing.
class RushPickup : public SceneComponent {
protected:
    virtual void Count() {}

private:
    void Wake() override { vPos = _localPosition(); }
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;

    Vec3 vPos;
    bool IsTrigger = true;
};

class MinigameRolltheBallChip final : public RushPickup {
    void Count() override;
};
class MinigameBowlingRushCoin    final : public RushPickup {};
class MinigameBowlingRushDiamond final : public RushPickup {};

/// The hum of an obstacle that moves, until it has passed the ball.
class MinigameBowlingRushHurdle3DSound final : public SceneComponent {
    void OnEnabled() override;
    void OnDisabled() override;
    void Step() override;

    Ref<Source> effectAudioSource;
    FIELDS(effectAudioSource)
};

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
    _rigidbody()->SetVelocity({});  // from its last fall
    _rigidbody()->SetSpin({});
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
