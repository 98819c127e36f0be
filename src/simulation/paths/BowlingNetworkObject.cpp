/*
 * Plays back the samples of a watched throw. Queue shifts each arriving sample onto a local clock,
 * and Step finds the two samples around the present moment, sets the object between them and drops
 * those that are past. Obstacle clips and events travel with the samples and go to HurdleManager.
 * View and Control both empty the queue, and the next sample into an empty queue starts the clock
 * anew.
 */
#include "simulation/paths/BowlingNetworkObject.h"

#include "core/TimeHelper.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "modes/obstacles/HurdleManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/Curves.h"

namespace bowling {

COMPONENT(BowlingNetworkObject, Component)

void BowlingNetworkObject::View() {
    if (Body* body = _rigidbody()) body->SetKinematic(true);
    m_isControl = false;
    ClearNetworkObjListInfo();
}

void BowlingNetworkObject::Control() {
    m_isControl = true;
    ClearNetworkObjListInfo();
}

// ---- what arrives --------------------------------------------------------------------------------------------------

void BowlingNetworkObject::SetTransform(int index, Vec3 position, Quat rotation) {
    SetNewTransform(static_cast<float>(index) * TimeHelper::fixedDeltaTime(), position, rotation);
}

void BowlingNetworkObject::Queue(TransformInfo sample) {
    constexpr size_t Most = 4096;  // no throw has so many: somebody floods us
    if (m_isControl || m_listTransformInfos.size() >= Most) return;
    const bool isFirst = m_listTransformInfos.empty();
    // The first sample ties the sender's clock to the local one. Its event is played here and
    // blanked by PlayEvent, so the copy that enters the queue does not set it off again.
    if (isFirst) {
        m_startTime     = sample.time;
        m_viewStartTime = Time::RealMicroseconds();
        m_lastTransformInfo.reset();
        Place(sample.position, sample.rotation);
        if (sample.AnimTime >= 0) HurdleManager::Instance()->SetAnimationPlayTime(sample.AnimTime);
        PlayEvent(sample);
    }
    // The first sample lands exactly on the start delay. With a delay of 1.2 and a first sample at
    // 5.0, one sent at 5.3 is due at 1.5.
    sample.time += BowlingDefine::networkViewStartRate - m_startTime;
    sample.isStopAndGo =
        isFirst || sample.time - m_listTransformInfos.back().time > BowlingDefine::networkUpdateStopAndGoCheckTime;
    m_listTransformInfos.push_back(sample);
}

/// Once a sample. Those without an event have an obstacle that nobody knows.
void BowlingNetworkObject::PlayEvent(TransformInfo& sample) {
    const CCollisionObstacle event = std::exchange(sample.Obstacle, {-1, 0, 0});
    HurdleManager::Instance()->PlayEvent(&event);
}

// ---- what is shown -------------------------------------------------------------------------------------------------

void BowlingNetworkObject::Place(Vec3 position, Quat rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

void BowlingNetworkObject::Step() {
    auto& samples = m_listTransformInfos;
    // Beyond this check there are at least two samples, so samples[1] can be read without asking.
    if (m_isControl || !IsLeftBuffer()) return;
    const float clock = static_cast<float>(Time::RealMicroseconds() - m_viewStartTime) * 1e-6f + viewSyncTime;
    if (samples[0].time > clock) return;

    // Passed samples still play their events, even if several fall due in one step. The last one
    // dropped is kept as the curve's point before the current stretch.
    const auto advance = [&] {
        PlayEvent(samples[0]);
        m_lastTransformInfo = samples[0];
        samples.pop_front();
    };
    while (samples.size() > 2 && samples[1].time <= clock) advance();
    if (samples[1].time <= clock) {  // the last one: there it rests
        // One sample stays behind. IsLeftBuffer is then false and the object rests until another
        // arrives, which continues on the same clock.
        advance();
        Place(samples[0].position, samples[0].rotation);
        return PlayEvent(samples[0]);
    }

    TransformInfo &from = samples[0], &to = samples[1];
    // The divisor is above zero, as from is due and to is not: between 1.2 and 1.3 a clock of 1.25
    // gives 0.5. After a gap, t stays 0 until the next sample falls due.
    const float    t        = to.isStopAndGo ? 0 : Clamp01((clock - from.time) / (to.time - from.time));
    const Vec3     before   = m_lastTransformInfo ? m_lastTransformInfo->position : from.position;
    const Vec3     after    = samples.size() > 2 ? samples[2].position : to.position;
    Vec3           position = CatmullRomSpline::PointOnCurve(before, from.position, to.position, after, t);
    // The ground is probed only when the curve would take the object lower than it is now.
    if (isBottomCheck && position.y < _position().y) position = AboveGround(position);
    Place(position, Lerp(from.rotation, to.rotation, t));

    if (from.AnimTime >= 0 && to.AnimTime >= 0)
        HurdleManager::Instance()->SetAnimationPlayTime(Lerp(from.AnimTime, to.AnimTime, t));
    PlayEvent(from);
}

Vec3 BowlingNetworkObject::Velocity() const {
    if (m_isControl || !IsLeftBuffer()) return {};
    const TransformInfo &from = m_listTransformInfos[0], &to = m_listTransformInfos[1];
    return to.isStopAndGo || to.time <= from.time ? Vec3() : (to.position - from.position) / (to.time - from.time);
}

// A kinematic body is moved from outside, so the speed comes from the samples if the object has
// any playback; otherwise the body answers, and without a body the result is zero.
Vec3 BowlingNetworkObject::VelocityOf(const Object& object) {
    const Body* body    = object.Get<Body>();
    const auto* watched = !body || body->IsKinematic() ? object.Get<BowlingNetworkObject>() : nullptr;
    return watched ? watched->Velocity() : body ? body->Velocity() : Vec3();
}

Vec3 BowlingNetworkObject::AboveGround(Vec3 position) const {
    // Solid ground closer below than the radius lifts the position to one radius above the hit.
    // Triggers and other kinds are passed over.
    for (const Physics::Hit& hit : Physics::RayAll(position, {0, -1, 0}, bottomCheckRadius))
        if (hit.collider->kind == ColliderKind::Solid) position = hit.point + Vec3(0, bottomCheckRadius, 0);
    return position;
}

}  // namespace bowling
