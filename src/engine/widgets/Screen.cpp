#include "engine/widgets/Screen.h"

#include "engine/input/Input.h"
#include "engine/loop/Loop.h"

namespace engine {

bool                       Screen::isStale = true;
std::vector<Screen::Shown> Screen::inTree;
std::vector<int>           Screen::fromBelow;

Rect Screen::RectOf(const Object&) {
    const Vec2 pixels = Input::ScreenSize();
    const Vec2 view{960 * pixels.x / pixels.y, 960};
    return {-view.x / 2, -view.y / 2, view.x, view.y};
}

Object* Pick(const Camera&, Vec2, uint32_t) { return nullptr; }

}  // namespace engine
