/*
 * Scales an object by the screen's shape, worked out again when the screen's size changes, and in
 * x and y also by the distance to a target.
 */
#include "simulation/ball/ScaleObjectFromDistance.h"

#include "engine/input/Input.h"

namespace bowling {

COMPONENT(ScaleObjectFromDistance, Component)

Vec3 ScaleObjectFromDistance::DefaultScale() {
    // Zero means not yet read. Later calls return the kept value, not what Step has since written.
    if (m_defaultScale == Vec3()) m_defaultScale = Owner()->LocalScale();
    return m_defaultScale;
}

void ScaleObjectFromDistance::UpdateSize() {
    const Vec2  screen = Input::ScreenSize();
    // This is 1 at 640 by 960. A screen of 640 by 1280 gives 2 / 1.5 = 1.33, which counts only
    // with isSizeUp.
    const float aspect = screen.y / screen.x / (DEFAULT_SCREEN_HEIGHT / DEFAULT_SCREEN_WIDTH);
    const bool  stays  = (aspect > 1 && !isSizeUp) || (aspect < 1 && !isSizeDown);
    m_fixedScale       = DefaultScale() * (stays ? 1 : aspect);
}

void ScaleObjectFromDistance::Step() {
    if (const Vec2 screen = Input::ScreenSize(); screen.x > 0 && screen.y > 0 && screen != m_screen) {
        UpdateSize();
        m_screen = screen;
    }
    const float distance = isParentTarget ? Distance(-targetTransform->LocalPosition(), _localPosition())
                                          : Distance(targetTransform->Position(), _position());
    const float factor   = Lerp(targetScale, farScale, (distance - minDistance) / (maxDistance - minDistance));
    Owner()->SetLocalScale({m_fixedScale.x * factor, m_fixedScale.y * factor, m_fixedScale.z});
}

}  // namespace bowling
