// Small parts of stages that keep an object's pose, or tie it to another one's.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Keeps the rotation that it had in its parent when it woke.
class FixedLocalRotation final : public SceneComponent {
    void Wake() override { m_fixedWorldRotation = Owner()->LocalRotation(); }
    void Step() override { Owner()->SetLocalRotation(m_fixedWorldRotation); }

    Quat m_fixedWorldRotation;
};

/// Keeps its rotation in the world, unless clips turn it.
class FixedWorldRotation final : public SceneComponent {
    void Wake() override { m_fixedWorldRotation = _rotation(); }
    void Step() override { SetRotation(m_fixedWorldRotation); }

    Quat m_fixedWorldRotation;
};

/// The same whatever moves it in the frame.
class FixedWorldRotation2 final : public SceneComponent {
    void Wake() override { m_fixedWorldRotation = _rotation(); }
    void LateStep() override { SetRotation(m_fixedWorldRotation); }

    Quat m_fixedWorldRotation;
};

/// Looks along a direction of the world.
class FixedWorldDirection final : public SceneComponent {
    void LateStep() override { SetRotation(Quat::Look(m_vec3Direction)); }

    Vec3 m_vec3Direction{0, 0, 1};

    FIELDS(m_vec3Direction)
};

/// Stays as far from another object, and as much larger, as it was at the start.
class FollowObject final : public SceneComponent {
public:
    Ref<Object> followObject;
    bool        isScaleCheck = true;

private:
    void Start() override;
    void LateStep() override;

    bool m_isStart = false;
    Vec3 startVertor, startScaleVector;

    FIELDS(OPTIONAL(followObject), isScaleCheck)
};

/// Remembers where it woke.
class TransformControl final : public SceneComponent {
public:
    void Reset();

private:
    void Wake() override;

    Vec3 m_position, m_scale{1, 1, 1};
    Quat m_rotation;

    OPERATIONS(Reset)
};

}  // namespace bowling
