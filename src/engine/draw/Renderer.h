#pragma once

namespace engine::Renderer {

/// Draws what all cameras see, the lowest order first, each with its widgets; the loop does it once a frame if a window is
/// open.
void Draw();
/// While it rests, frames pass undrawn: nobody would look at them.
void Rest(bool isResting);

}  // namespace engine::Renderer
