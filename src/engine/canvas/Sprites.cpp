#include "engine/canvas/Sprites.h"

namespace engine {

const Sprite* Sprite::Find(std::string_view) { return nullptr; }

}  // namespace engine
