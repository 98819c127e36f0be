#include "engine/input/Input.h"

#include "engine/loop/Loop.h"
#include "engine/widgets/TextInput.h"

namespace engine::Input {

Event<> OnScreenResized;

static Vec2 screenSize{640, 960};

std::span<const Touch> Touches() { return {}; }
bool                   IsBackPressed() { return false; }
Vec3                   Acceleration() { return {}; }
Vec2                   ScreenSize() { return screenSize; }
float                  Dpi() { return 160; }
Rect                   SafeArea() { return {0, 0, screenSize.x, screenSize.y}; }

}  // namespace engine::Input
