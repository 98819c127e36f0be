/*
 * Stores a pose once and applies it later: FollowObject measures its offsets from a target in
 * Start and adds them back in LateStep, while TransformControl returns to its pose only on Reset.
 */
#include "simulation/lane/FixedPose.h"

namespace bowling {

COMPONENT(FixedLocalRotation, Component)
COMPONENT(FixedWorldRotation, Component)
COMPONENT(FixedWorldRotation2, Component)
COMPONENT(FixedWorldDirection, Component)
COMPONENT(FollowObject, Component)
COMPONENT(TransformControl, Component)

void FollowObject::Start() {
    if (std::exchange(m_isStart, true) || !followObject) return;
    startVertor = _position() - followObject->Position();
    if (isScaleCheck) startScaleVector = Owner()->LocalScale() - followObject->LocalScale();
}

void FollowObject::LateStep() {
    if (!followObject) return;
    SetPosition(startVertor + followObject->Position());
    // A difference, not a ratio: scale 3 beside a target of 1 becomes 4 when the target grows to
    // 2.
    if (isScaleCheck) Owner()->SetLocalScale(startScaleVector + followObject->LocalScale());
}

void TransformControl::Wake() {
    m_position = _position();
    m_rotation = _rotation();
    m_scale    = Owner()->LocalScale();
}

void TransformControl::Reset() {
    SetPosition(m_position);
    SetRotation(m_rotation);
    Owner()->SetLocalScale(m_scale);
}

}  // namespace bowling
