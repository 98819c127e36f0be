/*
 * Answers each question afresh from the engine's list of touches and keeps no state of its own.
 * Position and number come from the first touch in the list, whereas IsPressed looks at all of
 * them.
 */
#include "simulation/throw/InputHelper.h"

#include "engine/input/Input.h"

namespace bowling {

bool InputHelper::IsPressed() {
    const auto touches = Input::Touches();
    return std::any_of(touches.begin(), touches.end(), [](const Touch& touch) { return touch.phase == Touch::Phase::Began; });
}

bool InputHelper::IsPress() { return !Input::Touches().empty(); }

int InputHelper::Finger() {
    const auto touches = Input::Touches();
    return touches.empty() ? -1 : touches.front().id;
}

bool InputHelper::IsHeldBy(int finger) {
    // IsPress guards front() when finger is -1 and nothing touches. A touch that has just begun is
    // not held, even under the same number.
    return Finger() == finger && IsPress() && Input::Touches().front().phase != Touch::Phase::Began;
}

bool InputHelper::IsPressedBackButton() { return Input::IsBackPressed(); }

Vec3 InputHelper::TouchPos() {
    const auto touches = Input::Touches();
    return touches.empty() ? Vec3() : Vec3(touches.front().position);
}

Vec3 InputHelper::TouchPos01() { return ToScreen01(TouchPos()); }

Vec3 InputHelper::ToScreen01(Vec3 pixels) {
    const Vec2 screen = Input::ScreenSize();
    return {pixels.x / screen.x, pixels.y / screen.y, pixels.z};
}

Vec3 InputHelper::tilt() { return Input::Acceleration(); }

}  // namespace bowling
