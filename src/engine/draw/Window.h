// What the game draws on: a window, or a picture of the same size that nobody watches. Without either nothing is drawn.
#pragma once

#include "engine/draw/Image.h"
#include "engine/math/Maths.h"

#include <string>

namespace engine::Window {

enum class Kind { Shown, Offscreen };

/// False if this machine has no display or, with a line in the log, no OpenGL ES 3.
bool Open(int width, int height, Kind kind = Kind::Shown, const std::string& title = {});
/// As large as the screen that fingers know: 640 x 960 unless set.
bool Open(Kind kind, const std::string& title = {});
void Close();
bool IsOpen();
bool IsShown();  ///< to a player
Vec2 Size();     ///< in pixels

/// What is drawn becomes visible.
void Show();
/// The whole picture as it is drawn by now, also before it is shown.
Image Read();

}  // namespace engine::Window
