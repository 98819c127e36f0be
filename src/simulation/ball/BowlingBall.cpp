/*
 * Carries the ball through one throw: Reset holds it kinematic, StartBall frees and pushes it,
 * contacts and triggers set flags, and the physics step decides when its part is over. Roll and
 * Processed only mark those moments; Step raises the events afterwards. In the bowling rush,
 * start, tilt, contacts and steps go to versions of their own, so the stop rule here does not
 * apply there.
 */
#include "simulation/ball/BowlingBall.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "core/Utility.h"
#include "core/define/Lane.h"
#include "data/AccountStatisticsManager.h"
#include "engine/draw/Drawn.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "modes/obstacles/HurdleBase.h"
#include "modes/obstacles/HurdleManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/ball/BowlingBallAsset.h"
#include "simulation/ball/BowlingBallAudio.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/lane/StagePhysics.h"
#include "simulation/pins/BowlingPins.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingBall, Component)

using CommonDefine::HurdleType;

/// What holds in the bowling rush alone stands in BowlingBallRush.cpp.
static bool IsRush() { return GameManager::Instance()->IsRolltheBall(); }

std::vector<BowlingBallAsset*> BowlingBall::Assets() const { return Owner()->GetAllBelow<BowlingBallAsset>(); }

// The lane runs towards negative z: a velocity of -8 is a speed of 8.
float BowlingBall::Speed() const { return -_rigidbody()->Velocity().z; }

// ---- ready ---------------------------------------------------------------------------------------------------------

void BowlingBall::Wake() {
    if (const auto* sphere = Owner()->Get<SphereCollider>()) m_BallRadius = sphere->radius;
    // These are the base for every throw: Reset comes back to them, and sizes and masses are
    // factors on them rather than on the present values.
    m_resetPosition = _localPosition();
    m_resetRotation = Owner()->LocalRotation();
    m_resetScale    = Owner()->LocalScale();
    m_resetMass     = _rigidbody()->mass;
    _rigidbody()->SetKinematic(true);
}

void BowlingBall::Reset(bool pause) {
    const GameRules& rules = GameManager::Instance()->Rules();
    StopAll();
    if (!pause) {
        SetLocalPosition(m_resetPosition);
        Owner()->SetLocalRotation(m_resetRotation);
    }
    // Sets the mass as well, so what items did to size and weight in the last throw is undone
    // together.
    ChangeSize(rules.ballScale);
    Body& body     = *_rigidbody();
    body.detection = rules.pinCount == 100 ? Detection::ContinuousDynamic : Detection::Continuous;
    body.SetKinematic(true);
    body.gravity = true;

    // With m_isStart down, IsInProcess is false, and the stop rule leaves the ball alone until
    // StartBall.
    m_isCollisionPin = m_isJump = m_bIsNoGutterItem = m_isStart = m_isRoll = m_isProcessed = m_isGutter = m_isSplitBall = false;

    m_hasToldRoll = m_hasToldEnd = false;

    // Below 0 means that the clock for lying still is not running.
    m_stillSince = -1;
    m_effects    = {};
    m_size       = {};
    ballAssetRoot->SetLocalScale({1, 1, 1});
    // After a split the ball itself is hidden, and one of its halves stands in its place.
    if (m_ObjSubBall1 && m_ObjSubBall1->IsSelfActive() && m_ObjMainBall) m_ObjMainBall->SetActive(true);
    SetVisible(true);
    SetCollider(true);
    for (BowlingBallAsset* asset : Assets()) {
        asset->Stop();
        if (!pause) asset->Owner()->SetLocalRotation({});  // the player sees the finger holes
    }
    if (m_ObjSubBall1) m_ObjSubBall1->SetActive(false);
    if (m_ObjSubBall2 && m_tfSubBallRoot) m_tfSubBallRoot->SetActive(false);

    if (IsRush())
        m_isCollisionHurdle = false;
    else if (const auto camera = Prefabs().bowlingCamera())
        camera->SetShakeScreen(false, 0.2f);
    HurdleManager::Instance()->HurdleStopEffect();
}

// ---- under way -----------------------------------------------------------------------------------------------------

void BowlingBall::StartBall(Vec3 force, Vec3 torque) {
    (void)torque;  // the ball leaves the hand without spin and takes it up from the lane
    Body& body = *_rigidbody();
    // The body is freed and emptied of old motion first, so that the push alone sets it going.
    body.SetKinematic(false);
    body.SetVelocity({});
    body.SetSpin({});
    m_isStart = true;
    if (ShardConfigInfo::Instance()->CheckFallPin())
        if (const auto pins = Prefabs().bowlingPins()) isStartFallPin = pins->IsFallPins();
    // The rush sets its own pace; the given force is not used there.
    if (IsRush()) return StartRush();
    body.freeze = Freeze::None;
    body.Push(force);
}

/// Not from the contacts that bring these moments about: who listens may change the scene.
void BowlingBall::Step() {
    // The exchange sets the flag before the listeners run, so neither a listener that leads back
    // here nor a second Roll after a pause raises the event again. If both moments fall into one
    // frame, rolls comes first.
    if (m_isRoll && !std::exchange(m_hasToldRoll, true)) rolls();
    if (m_isProcessed && !std::exchange(m_hasToldEnd, true)) ended();
}

void BowlingBall::Roll() {
    m_isRoll = true;
    for (BowlingBallAsset* asset : Assets()) asset->Roll();
}

void BowlingBall::AddTiltForce(float force) {
    if (IsRush()) return TiltRush(force);
    // Right on the screen is negative x, hence the sign. A ball that has split can no longer be
    // steered.
    if (!m_isSplitBall) _rigidbody()->Push({-ModifyTilt(force), 0, 0});
}

void BowlingBall::AddForce(float force) { AddForceFromForceDirection(force, _rigidbody()->Velocity()); }

void BowlingBall::AddForceFromForceDirection(float force, Vec3 forceDirection) {
    Body& body = *_rigidbody();
    // Changes the velocity directly, so mass plays no part: at (0, 0, -6), a force of 2 along the
    // way gives (0, 0, -8), and a negative one slows the ball.
    if (!body.IsKinematic()) body.SetVelocity(body.Velocity() + forceDirection.Normalized() * force);
}

void BowlingBall::PauseStop() {
    Body& body          = *_rigidbody();
    m_isRoll            = false;
    // The replay flag also holds off the clock for lying still in PhysicsStep; without it a long
    // pause would end the throw.
    m_isCollisionHurdle = m_isCollisionRePlay = true;
    for (BowlingBallAsset* asset : Assets()) asset->Stop();
    // Must be read before the body becomes kinematic; PauseStart gives both values back.
    m_vtOldVelocity        = body.Velocity();
    m_vtOldAngularVelocity = body.Spin();
    body.SetKinematic(true);  // at rest, or it would fall on, and the lane would set it rolling
}

void BowlingBall::PauseStart() {
    Replay();
    if (!IsInProcess()) return;  // somebody has left the match meanwhile
    Roll();
    _rigidbody()->SetKinematic(false);
    _rigidbody()->SetVelocity(std::exchange(m_vtOldVelocity, {}));
    _rigidbody()->SetSpin(std::exchange(m_vtOldAngularVelocity, {}));
}

// ---- the end of its part -------------------------------------------------------------------------------------------

void BowlingBall::PhysicsStep() {
    // Stands ahead of both returns, so effects are updated in the rush too, and for a ball that is
    // not in process.
    UpdateEffects();
    if (IsRush()) return StepRush();
    if (!IsInProcess()) return;
    const Vec3 velocity = _rigidbody()->Velocity();
    // Ends a ball that is too slow or rolls back: with a minimum of 1, both -0.5 and 0.5 end it,
    // while -3 goes on. Exactly 0 is left to the clock below, and an active spring trap holds the
    // rule off.
    if (m_isRoll && velocity.z != 0 && velocity.z > -BowlingDefine::ballMinimumSpeed && !m_effects.m_isActivateSpringTrap)
        Processed();

    // A throw must end whatever happens: also for a ball that left the world, came to lie somewhere, or crawls down the gutter.
    const Vec3 place      = _position();
    const bool isCrawling = m_isRoll && !m_isCollisionPin && Speed() < BowlingDefine::ballCrawlingSpeed;
    // The length is squared, so below 0.1 counts as at rest. Crawling counts only until the ball
    // has touched a pin.
    const bool isStill = (isCrawling || velocity.LengthSquared() < 0.01f) && !m_effects.m_isInToadTongue && !m_isCollisionRePlay;
    if (!isStill) m_stillSince = -1;
    // The clock starts at the first still step and must run unbroken: a single step that is not
    // still sets it back to -1.
    if (isStill && m_stillSince < 0) m_stillSince = TimeHelper::time();
    if (place.y < -5 || place.z < -60 || place.z > 20 || (isStill && TimeHelper::DurationTime(m_stillSince) > 1)) Processed();
}

void BowlingBall::Processed() {
    // The rules in PhysicsStep may both call this in one step, and contacts may call it too; only
    // the first call counts.
    if (m_isProcessed || IsRush()) return;
    m_isProcessed                    = true;
    m_effects.m_isActivateSpringTrap = false;
    StopAll();
}

void BowlingBall::OnCollisionEnter(Collider& other, Vec3 point, Vec3 relativeVelocity) {
    (void)relativeVelocity;
    if (IsRush()) return HitRush(other, point);
    const std::string& tag = other.Tag();
    if (tag == CommonDefine::tag_hurdle) {
        const auto* hurdle = Utility::FindInParents<HurdleBase>(other.Owner());
        // Holds until the ball touches the bottom again, or until JumpEnd or Reset.
        if (hurdle && (hurdle->hurdleType == HurdleType::Jump || hurdle->hurdleType == HurdleType::Jump2)) m_isJump = true;
    } else if (tag == CommonDefine::tag_bottom) {
        m_isJump = false;
    } else if (tag != CommonDefine::tag_NewHurdle) {
        // Whatever has none of the tags above ends the throw on contact. Pins do so as well,
        // except with new obstacles, where the ball runs on among them.
        const bool isPin = tag == CommonDefine::tag_pin || tag == CommonDefine::tag_pinaudioarea;
        if (!isPin || !GameManager::Instance()->IsNewObstacle()) Processed();
    }
}

void BowlingBall::OnTriggerEnter(Collider& other) {
    if (IsRush()) return TouchRush(other);
    const std::string& tag = other.Tag();
    // Any trigger will do, whatever its tag. From here on the minimum speed counts, since that
    // rule asks for m_isRoll.
    if (!m_isRoll) Roll();  // also a ball that is watched
    if (tag == CommonDefine::tag_gutter) {
        if (!m_isCollisionPin) m_isGutter = true;  // what rolls off the pins into the gutter is none
        if (const auto camera = Prefabs().bowlingCamera()) camera->StopFollow();
    } else if (tag == CommonDefine::tag_pin) {
        m_isCollisionPin = true;
    } else if (tag == CommonDefine::tag_addforcezone) {
        // With isUseForce the zone's own direction counts; otherwise its force goes along the
        // ball's present way.
        if (const auto* zone = other.Owner()->Get<AddForceZone>())
            zone->isUseForce ? AddForceFromForceDirection(zone->addforce, zone->forceDirection) : AddForce(zone->addforce);
    } else if (tag == CommonDefine::tag_NewHurdle) {
        EnterNewHurdle(other);
    }
}

void BowlingBall::OnTriggerExit(Collider& other) {
    if (other.Tag() == CommonDefine::tag_NewHurdle) ExitNewHurdle(other);
}

// ---- size and weight -----------------------------------------------------------------------------------------------

void BowlingBall::ChangeSize(float size) {
    // A factor on the scale kept at waking: 1.5 given twice is still 1.5. The mass takes the same
    // factor, not the growth in volume.
    Owner()->SetLocalScale(m_resetScale * size);
    ChangeMass(size);
}

void BowlingBall::ChangeMass(float massScale) {
    _rigidbody()->mass = m_resetMass * massScale;
    m_currentMassScale = massScale;
}

void BowlingBall::SetDefaultMass(float mass) {
    // The present factor is kept: at 1.5, a default of 4 weighs 6 at once, and later factors work
    // on 4. Reset does not bring the earlier default back.
    _rigidbody()->mass = m_currentMassScale * mass;
    m_resetMass        = mass;
}

void BowlingBall::SizeUp(float size) {
    // The lift is the growth of the radius, counted from the usual size: with radius 0.23, going
    // from 1.2 to 2 raises the ball by 0.184.
    const float usual = GameManager::Instance()->Rules().ballScale;
    if (usual > 1)  // or it would stand in the lane
        SetLocalPosition(_localPosition() + Vec3(0, m_BallRadius * (size - usual), 0));
    ChangeSize(size);
}

// ---- models --------------------------------------------------------------------------------------------------------

void BowlingBall::SetVisible(bool visible) {
    for (BowlingBallAsset* asset : Assets())
        for (Drawn* drawn : asset->Owner()->GetAllBelow<Drawn>()) drawn->SetEnabled(visible);
}

void BowlingBall::SetCollider(bool visible) {
    for (BowlingBallAsset* asset : Assets())
        if (auto* collider = asset->Owner()->Get<Collider>())
            collider->kind = visible ? ColliderKind::Solid : ColliderKind::Ghost;
}

void BowlingBall::SetPhysicMaterial(Object* go) const {
    if (auto* sphere = go->Get<SphereCollider>()) sphere->material = AccountStatisticsManager::Instance()->CurrentPhysics().ball;
}

Object* BowlingBall::AddBallAsset(const std::string& assetBundleId) {
    Object* model = BowlingBallAsset::Make(assetBundleId, ballAssetRoot);
    m_ObjMainBall = model;
    // Kept even when no model was made, because SplitBall makes missing halves from it.
    m_design      = assetBundleId;
    if (!model) return nullptr;
    SetPhysicMaterial(model);
    // For a model added in mid-roll: it is switched on so that Roll reaches it, then handed out
    // switched off like any other.
    if (m_isRoll) {
        model->SetActive(true);
        Roll();
    }
    model->SetActive(false);
    return model;
}

void BowlingBall::RemoveBallAsset(Object* go) {
    if (go) go->Destroy();
}

void BowlingBall::SetSplitBall(const std::string& assetBundleId) {
    DestroySubBall();
    // The first half hangs under the ball's own root and moves with its body. The second needs a
    // root with a body of its own, and is not made without one.
    m_ObjSubBall1 = BowlingBallAsset::Make(assetBundleId, ballAssetRoot);
    m_ObjSubBall2 = m_tfSubBallRoot ? BowlingBallAsset::Make(assetBundleId, m_tfSubBallRoot->Child("BallAsset")) : nullptr;
    for (const auto& half : {m_ObjSubBall1, m_ObjSubBall2})
        if (half) SetPhysicMaterial(half);
    if (m_ObjSubBall1) m_ObjSubBall1->SetActive(false);
    if (m_tfSubBallRoot) m_tfSubBallRoot->SetActive(false);
}

void BowlingBall::SplitBall() {
    if (!m_ObjSubBall1) SetSplitBall(m_design);
    // Without a first half or a second root the ball rolls on whole, and m_isSplitBall stays down.
    if (!m_ObjSubBall1 || !m_tfSubBallRoot) return;
    m_isSplitBall     = true;
    // At 10 degrees and speed 10, one half gets about (1.74, 0, -9.85) and the other the same with
    // x turned. Each keeps the full speed, but any upward or downward part is turned into the
    // lane's plane.
    const float angle = fSplitAngle * 3.14f / 180, speed = _rigidbody()->Velocity().Length();
    const auto  way = [&](float side) { return Vec3(std::sin(side), 0, -std::cos(side)) * speed; };
    m_tfSubBallRoot->SetActive(true);
    // Each half moves one radius to the side it will roll to: with radius 0.23 at world scale 1,
    // the centres stand 0.46 apart.
    const Vec3 beside(m_BallRadius * Owner()->WorldScale().x, 0, 0);  // in one place they would burst apart
    m_tfSubBallRoot->SetPosition(_position() - beside);
    m_tfSubBallRoot->SetRotation(_rotation());
    SetPosition(_position() + beside);
    m_tfSubBallRoot->Get<Body>()->SetVelocity(way(-angle));
    _rigidbody()->SetVelocity(way(angle));
    if (m_ObjMainBall) m_ObjMainBall->SetActive(false);
    m_ObjSubBall1->SetActive(true);
    // The halves were out of sight when the ball began to roll, so they are set rolling here.
    for (Object* half : {m_ObjSubBall1.Get(), m_tfSubBallRoot.Get()})
        if (auto* asset = half->GetBelow<BowlingBallAsset>()) asset->Roll();
}

void BowlingBall::DestroySubBall() {
    for (Ref<Object>* half : {&m_ObjSubBall1, &m_ObjSubBall2}) {
        // The references are emptied too, since SplitBall takes an empty one as the sign to make
        // new halves.
        if (*half) (*half)->Destroy();
        *half = nullptr;
    }
}

}  // namespace bowling
