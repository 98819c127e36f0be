// The window, the mouse and the keyboard, as far as the game takes them for a phone.
#pragma once

#include "engine/math/Maths.h"

namespace engine::Input {

/// Reads what happened to the window since the last frame. Without a window nothing did.
void ReadDesktop();
/// As Move, but only the last place counts if several come in one frame.
void Follow(Vec2 pixel, int finger);
/// How far held arrow keys lean the device, and how fast: in g, and g a second.
void SetKeyTilt(float most = 0.3f, float rate = 1);

}  // namespace engine::Input
