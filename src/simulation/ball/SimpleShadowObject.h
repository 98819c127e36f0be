// A soft round shadow for things above the lane.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Model;
}

namespace bowling {

/// Lies on the lane below its owner and fades with the height.
class SimpleShadowObject final : public SceneComponent {
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Step() override;
    void LateStep() override;

    Ref<Object> shadowObject;
    float       near = 0, far = 5;  // nearer and farther ground shows none
    Vec3        checkdirection{0, -1, 0}, offsetPosition;
    Ref<Model>  m_renderer;
    Color       m_shadowColor;

    FIELDS(OPTIONAL(shadowObject), near, far, checkdirection, offsetPosition)
};

}  // namespace bowling
