// What obstacles of the new kind do to the ball.
#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/define/Modes.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObject.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "ui/PrefabManager.h"

namespace bowling {

using Effect = CommonDefine::eNewHurdleEffectType;

// ---- in and out ----------------------------------------------------------------------------------------------------

void BowlingBall::EnterNewHurdle(Collider& trigger) {
    auto* hurdle = trigger.Owner()->Get<NewHurdleBase>();
    if (!IsBallControll && hurdle && hurdle->EffectType == Effect::WormHall) WatchHole(trigger);
    // Only the ball under control takes effects; any other merely watches for the worm hole above.
    if (!IsBallControll || !hurdle) return;
    const float value = hurdle->GetEffectValue(0), time = hurdle->GetEffectTime(0);
    const auto  tell = [&](float what, float howLong) {
        if (hurdle->GetHurdleInfoPosID() >= 1) SendTrickShotEvent(true, hurdle->GetHurdleInfoPosID(), what, howLong);
    };
    /// Nothing adds up: true if the effect was not there.
    const auto begins = [](bool& flag) { return !std::exchange(flag, true); };
    /// An effect with a strength that lasts for a while.
    const auto spill = [&](float& strength) {
        // -1 stands for no effect, so a second spill of the same kind neither renews the time nor
        // changes the strength while the first is on.
        if (strength >= 0) return;
        strength = value;
        hurdle->CollisonAudioPlay(0, false);
        Run(EndEffect(hurdle->EffectType, time));
    };

    HurdleEffects& now = m_effects;
    switch (hurdle->EffectType) {
        case Effect::WormHall:
            // The brake grows with the speed: at a velocity of length 10 its strength is 5, the
            // other way. With the collider off the lane no longer holds the ball, until
            // ExitNewHurdle catches it.
            AddForceFromForceDirection(_rigidbody()->Velocity().Length() / 2, -_rigidbody()->Velocity());
            SetCollider(false);
            break;
        case Effect::Dynamite:
            if (!begins(now.m_Dynamite)) break;
            HitDynamite(*hurdle, trigger);
            tell(0, 0);
            break;
        case Effect::Magnet:
            // Magnet and Fan push once on entry, to opposite sides along the trigger's right.
            // ExitNewHurdle clears their flags, so a ball that comes back in is pushed again.
            if (begins(now.m_isInMagneticArea)) AddForceFromForceDirection(value, -trigger.Owner()->Right());
            break;
        case Effect::Fan:
            if (begins(now.m_isInFanArea)) AddForceFromForceDirection(value, trigger.Owner()->Right());
            break;
        case Effect::Octopus:
        case Effect::KetchuoCooker:
        case Effect::PizzaCooker:
            // The three kinds share one flag: once one of them has set it, the others are passed
            // over as well.
            if (!begins(now.m_ScreenBlockEffect)) break;
            HurdleManager::Instance()->HurdlePlayEffect(hurdle->EffectType, time);
            tell(0, time);
            break;
        case Effect::OilHall: spill(now.m_fStainedOil); break;
        case Effect::MayonnaiseHall: spill(now.m_fOnMayonnaiseHole); break;
        case Effect::IceHall: spill(now.m_fFrozen); break;
        case Effect::Banana: spill(now.m_fBanana); break;
        case Effect::Toad:
            if (!begins(now.m_isInToadTongue)) break;
            now.m_toadTongueStartTime     = TimeHelper::time();
            now.m_toadTongueStartPosition = _position();
            now.m_toadTongueEndPosition   = (trigger.Owner()->Parent() ? trigger.Owner()->Parent() : trigger.Owner())->Position();
            // From here UpdateEffects sets the position by hand; a body still moved by forces and
            // gravity would pull away from that path.
            _rigidbody()->SetKinematic(true);
            _rigidbody()->gravity = false;
            break;
        case Effect::TiltReverse:
            if (!begins(now.m_isTiltReverse)) break;
            hurdle->CollisonAudioPlay(0, false);
            Run(EndEffect(hurdle->EffectType, time));
            break;
        case Effect::Switch:
            if (!begins(now.m_isEarthQuake)) break;
            SwitchEvent(hurdle, value, time);
            tell(value, time);
            break;
        case Effect::SpringTrap:
            if (!begins(now.m_isActivateSpringTrap)) break;
            hurdle->PlayAnimation();
            hurdle->CollisonAudioPlay(0, false);
            now.m_springTrapStartTime = TimeHelper::time();
            // Without its old speed the ball leaves the trap the same way however fast it came,
            // along the obstacle's forward plus up.
            _rigidbody()->SetVelocity({});
            AddForceFromForceDirection(10, hurdle->Owner()->Forward() + hurdle->Owner()->Up());
            tell(0, 0);
            break;
        case Effect::Meat:
        case Effect::TwinDoor: {
            // Size effects do not stack: one that comes while UpdateSize still works on the last
            // is dropped.
            if (m_size.m_BallSizeEventStep != BallSizeEventTypes::None) break;
            // TwinDoor draws its slot by chance and Meat takes slot 0. Size and time must come
            // from the same slot, and tell passes on these values, not the draw.
            const int   door = hurdle->EffectType == Effect::TwinDoor ? Random::Range(0, 2) : 0;
            const float size = hurdle->GetEffectValue(door), howLong = hurdle->GetEffectTime(door);
            BallSizeEvent(hurdle, size, howLong);
            if (hurdle->EffectType == Effect::Meat) hurdle->SetVisibleModel(false);
            tell(size, howLong);
            break;
        }
        default: break;
    }
}

void BowlingBall::ExitNewHurdle(Collider& trigger) {
    const auto* hurdle = trigger.Owner()->Get<NewHurdleBase>();
    if (!IsBallControll || !hurdle) return;
    if (hurdle->EffectType == Effect::Fan) m_effects.m_isInFanArea = false;
    if (hurdle->EffectType == Effect::Magnet) m_effects.m_isInMagneticArea = false;
    if (hurdle->EffectType == Effect::WormHall) {
        // The ball is halted first, then centred over the hole at its present height, and only
        // then shrunk. m_isProcessed also keeps the toad's pull in UpdateEffects from moving it
        // again.
        _rigidbody()->SetVelocity({});
        _rigidbody()->gravity = false;  // nothing else holds it now
        m_isProcessed         = true;
        const Vec3 hole       = trigger.Owner()->Position();
        SetPosition({hole.x, _position().y, hole.z});
        Sink();
    }
}

/// The rival's path ends there, or just behind in throws that were recorded long ago. One that leads on has only come close.
void BowlingBall::WatchHole(const Collider& trigger) {
    constexpr float Near = 1;
    const auto*     path = Owner()->Get<BowlingNetworkObject>();
    // Without a path the way is exactly Near long and fails the test below, so the ball does not
    // sink. With one, a goal 0.6 to the side and 0.6 behind is 0.85 away and counts as in the
    // hole; 0.8 and 0.8 make 1.13 and do not.
    Vec3            way  = path ? path->Goal() - trigger.Owner()->Position() : Vec3(Near, 0, 0);
    way.y                = 0;
    if (way.Length() < Near) Sink();
}

/// Smaller and smaller over the hole: lanes mirror, so a ball that fell on would be seen through the wood.
void BowlingBall::Sink() {
    constexpr float Time = 0.25f, Speck = 0.01f;
    const float     size = Owner()->LocalScale().x;
    // Replaces whatever size effect was under way. From size 1 it goes to 0.01 at 4 a second,
    // which takes about a quarter of a second.
    m_size               = {.m_BallSizeEventStep = BallSizeEventTypes::SizeChange,
                            .m_CurrBallSize      = size,
                            .m_DestBallSize      = size * Speck,
                            .m_BallChangeSpeed   = size / Time};
}

/// Away from its middle, and up the more the nearer the ball came to it.
void BowlingBall::HitDynamite(NewHurdleBase& hurdle, const Collider& trigger) {
    constexpr float Rise          = 0.4207009f;
    m_effects.m_DynamiteStartTime = TimeHelper::time();
    const Bounds bounds           = trigger.GetBounds();
    Vec3         way              = bounds.ClosestPoint(_position()) - bounds.center;
    way.y                         = 0;
    const float distance          = way.Length();
    // The sideways part keeps its length while the rise is divided by it: at a distance of 1 the y
    // is 0.42, at 0.5 it is 0.84. Close to the middle the quotient would grow without bound, so
    // there the way is straight up.
    way                           = distance > 1e-3f ? Vec3(way.x, Rise / distance, way.z) : Vec3(0, 1, 0);
    _rigidbody()->SetVelocity({});
    AddForceFromForceDirection(18, way);
    hurdle.CollisonAudioPlay(0, false);
    hurdle.SetVisibleModel(false);
    hurdle.SetVisibleEffect(true, 0);
}

void BowlingBall::SwitchEvent(NewHurdleBase* hurdlebase, float value, float time) {
    if (!hurdlebase) return;
    hurdlebase->CollisonAudioPlay(0, false);
    if (const auto camera = Prefabs().bowlingCamera()) camera->SetShakeScreen(true, value);
    // EndEffect also ends the shake: with a time of 0 or less it returns at once and leaves the
    // camera shaking.
    Run(EndEffect(Effect::Switch, time));
}

void BowlingBall::SendTrickShotEvent(bool isForced, int id, float effectvalue, float anitime) {
    if (!GameManager::Instance()->IsTrickShot()) return;
    if (const auto path = Prefabs().bowlingNetworkObjects()) path->SendBallPath(isForced, id, effectvalue, anitime);
}

// ---- while they last -----------------------------------------------------------------------------------------------

/// An effect without a time stays until the next throw, and so do all that run when the ball's part ends.
Routine BowlingBall::EndEffect(Effect type, float seconds) {
    if (seconds <= 0) co_return;
    co_await Seconds(seconds);
    switch (type) {
        // Back to -1 and not 0, because spill takes 0 and above for an effect that is still on.
        case Effect::OilHall: m_effects.m_fStainedOil = -1; break;
        case Effect::MayonnaiseHall: m_effects.m_fOnMayonnaiseHole = -1; break;
        case Effect::IceHall: m_effects.m_fFrozen = -1; break;
        case Effect::Banana: m_effects.m_fBanana = -1; break;
        case Effect::TiltReverse: m_effects.m_isTiltReverse = false; break;
        case Effect::Switch:
            if (const auto camera = Prefabs().bowlingCamera()) camera->SetShakeScreen(false, 0.2f);
            m_effects.m_isEarthQuake = false;
            break;
        default: break;
    }
}

// Works out the tilt that the ball really gets. Oil and mayonnaise multiply it, so 4 with
// strengths of 0.5 each becomes 1; ice and banana then replace it with a push of their own
// strength to a random side. The reversal comes last and turns such a push round too.
float BowlingBall::ModifyTilt(float force) {
    const auto kick = [&](float& strength) {
        // Used up by the first tilt: the strength goes to -1 after force has taken it, so each
        // spill kicks once.
        if (strength > 0) force = Random::Range(0, 2) ? strength : -strength, strength = -1;
    };
    if (m_effects.m_fStainedOil > 0) force *= m_effects.m_fStainedOil;
    if (m_effects.m_fOnMayonnaiseHole > 0) force *= m_effects.m_fOnMayonnaiseHole;
    kick(m_effects.m_fFrozen);
    kick(m_effects.m_fBanana);
    return m_effects.m_isTiltReverse ? -force : force;
}

void BowlingBall::UpdateEffects() {
    UpdateSize();
    if (m_effects.m_isInToadTongue && !m_isProcessed) {
        // The share of the pull that is done, over 0.2 seconds: 0.25 after 0.05 seconds. At 1 the
        // ball has reached the end position and Processed is called.
        const float pulled = TimeHelper::DurationTime(m_effects.m_toadTongueStartTime) / 0.2f;
        SetPosition(Lerp(m_effects.m_toadTongueStartPosition, m_effects.m_toadTongueEndPosition, pulled));
        if (pulled >= 1) Processed();
    }
    if (m_effects.m_isActivateSpringTrap && TimeHelper::DurationTime(m_effects.m_springTrapStartTime) >= 0.4f) Processed();
    if (m_effects.m_Dynamite && TimeHelper::DurationTime(m_effects.m_DynamiteStartTime) >= 0.2f) Processed();
}

// ---- size ----------------------------------------------------------------------------------------------------------

void BowlingBall::BallSizeEvent(NewHurdleBase* hurdlebase, float size, float time) {
    if (!hurdlebase || size <= 0) return;
    const float now = Owner()->LocalScale().x, target = now * size;
    // Twice the difference per second makes each change last half a second, whatever the factor:
    // from 1 to 1.5 at 1 a second. Shrinking gives a negative speed, which UpdateSize takes
    // without its sign.
    m_size = {.m_BallSizeEventStep      = BallSizeEventTypes::SizeChange,
              .m_CurrBallSize           = now,
              .m_DestBallSize           = target,
              .m_OriBallSize            = now,
              .m_BallChangeSpeed        = (target - now) * 2,
              .m_BallSizeEventTime      = time,
              .m_BallSizeEventStartTime = TimeHelper::time()};
    if (target != now) hurdlebase->CollisonAudioPlay(target > now ? 0 : 1, false);
    if (target == now) m_size = {};
}

void BowlingBall::UpdateSize() {
    /// True when it is there.
    const auto towards = [&](float size) {
        // MoveTowards ends exactly on its target rather than past it, which is why the comparison
        // below may use ==.
        m_size.m_CurrBallSize =
            MoveTowards(m_size.m_CurrBallSize, size, std::fabs(m_size.m_BallChangeSpeed) * TimeHelper::updateDeltaTime());
        Owner()->SetLocalScale(Vec3(1, 1, 1) * m_size.m_CurrBallSize);
        return m_size.m_CurrBallSize == size;
    };
    switch (m_size.m_BallSizeEventStep) {
        case BallSizeEventTypes::SizeChange:
            if (towards(m_size.m_DestBallSize)) m_size.m_BallSizeEventStep = BallSizeEventTypes::SizeResetStart;
            break;
        case BallSizeEventTypes::SizeResetStart:
            // A time of 0 or less clears the state and leaves the ball at its new size. Otherwise
            // the time runs from the contact, the change included: of 3 seconds about 2.5 remain
            // at the full size.
            if (m_size.m_BallSizeEventTime <= 0)
                m_size = {};
            else if (TimeHelper::DurationTime(m_size.m_BallSizeEventStartTime) >= m_size.m_BallSizeEventTime)
                m_size.m_BallSizeEventStep = BallSizeEventTypes::SizeReset;
            break;
        case BallSizeEventTypes::SizeReset:
            if (towards(m_size.m_OriBallSize)) m_size = {};
            break;
        default: break;
    }
}

}  // namespace bowling
