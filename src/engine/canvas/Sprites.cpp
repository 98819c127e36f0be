#include "engine/canvas/Sprites.h"

namespace engine {

const SpriteArt* SpriteArt::Find(std::string_view) { return nullptr; }

}  // namespace engine
