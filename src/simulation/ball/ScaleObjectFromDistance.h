// Marks in the alley that stay readable from afar and on narrow screens.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Scales its object sideways and in height by the distance to a target, and by the shape of the screen.
class ScaleObjectFromDistance final : public SceneComponent {
public:
    static constexpr float DEFAULT_SCREEN_WIDTH = 640, DEFAULT_SCREEN_HEIGHT = 960;

    /// After a change of the screen.
    void UpdateSize();
    /// The object's own scale, as it was when it was first asked for.
    Vec3 DefaultScale();

private:
    void Step() override;

    Ref<Object> targetTransform;
    bool        isParentTarget = false;  // the distance counts in the parent's space
    float       minDistance = 0, maxDistance = 100, targetScale = 1, farScale = 1;
    bool        isSizeUp = false, isSizeDown = false;  // on screens that are narrower or wider than the usual one
    Vec2        m_screen;
    Vec3        m_defaultScale, m_fixedScale;

    FIELDS(targetTransform, isParentTarget, minDistance, maxDistance, targetScale, farScale, isSizeUp, isSizeDown)
};

}  // namespace bowling
