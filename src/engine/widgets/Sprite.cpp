#include "engine/widgets/Sprite.h"

namespace engine {

COMPONENT(Sprite, Widget)
COMPONENT(Picture, Widget)

Vec2 Sprite::Size() const { return size; }
Vec2 Sprite::NaturalSize() const { return size; }
void Sprite::Draw(Canvas&, float) {}
Vec2 Picture::Size() const { return size; }
void Picture::Draw(Canvas&, float) {}

}  // namespace engine
