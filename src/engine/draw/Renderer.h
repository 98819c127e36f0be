#pragma once

namespace engine::Renderer {

/// Draws what all cameras see, the lowest order first, each with its widgets; the loop does it once a frame if a window is
/// open.
void Draw();

}  // namespace engine::Renderer
