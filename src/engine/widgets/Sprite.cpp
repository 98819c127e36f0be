#include "engine/widgets/Sprite.h"

#include "engine/canvas/Canvas.h"

namespace engine {

COMPONENT(Sprite, Widget)
COMPONENT(Picture, Widget)

Vec2 Sprite::NaturalSize() const {
    const SpriteArt* art = sprite.Find();
    return art ? art->size : Vec2();
}

Vec2 Sprite::Size() const {
    if (size.x > 0 && size.y > 0) return size;
    const Vec2 own = NaturalSize();
    if (own.x <= 0 || own.y <= 0) return size;
    if (size.x > 0) return {size.x, size.x * own.y / own.x};
    return size.y > 0 ? Vec2{size.y * own.x / own.y, size.y} : own;
}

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
