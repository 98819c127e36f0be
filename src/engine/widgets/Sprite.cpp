#include "engine/widgets/Sprite.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Texture.h"

namespace engine {

COMPONENT(Sprite, Widget)
COMPONENT(Picture, Widget)

Vec2 Sprite::NaturalSize() const {
    const SpriteArt* art = sprite.Find();
    return art ? art->size : Vec2();
}

/// A measure that is missing follows from the other one and the picture's shape.
static Vec2 Completed(Vec2 size, Vec2 natural) {
    if ((size.x > 0 && size.y > 0) || natural.x <= 0 || natural.y <= 0) return size;
    if (size.x > 0) return {size.x, size.x * natural.y / natural.x};
    return size.y > 0 ? Vec2{size.y * natural.x / natural.y, size.y} : natural;
}

Vec2 Sprite::Size() const { return size.x > 0 && size.y > 0 ? size : Completed(size, NaturalSize()); }
Vec2 Picture::Size() const { return texture && (size.x <= 0 || size.y <= 0) ? Completed(size, texture->Size()) : size; }

void Sprite::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    const SpriteArt* art = sprite.Find();
    if (!art) return;
    const auto way = [this] {
        switch (fillFrom) {
            case Side::Right: return FillWay::Left;
            case Side::Bottom: return FillWay::Up;
            case Side::Top: return FillWay::Down;
            case Side::Center: return FillWay::Clockwise;
            default: return FillWay::Right;
        }
    };
    const float amount = fillAmount > 0 ? std::min(fillAmount, 1.f) : 0;  // NaN is not above 0
    if (amount > 0) canvas.Draw(*art, LocalRect(), {.color = color, .amount = amount, .way = way(), .grey = grey});
}

void Picture::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    if (texture) canvas.Draw(texture, LocalRect(), {.color = color, .uv = uv, .radius = radius, .grey = grey, .mask = mask});
}

}  // namespace engine
