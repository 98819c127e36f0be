/*
 * Draws named art and textures into a widget's box, and works out the measures that its size
 * leaves open from the picture's proportions. Where the fill is Both, the picture covers the box
 * and keeps its shape. A sprite does so by drawing a larger rectangle under a clip, a texture by
 * narrowing its uv part and drawing into the box itself.
 */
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
    // For a picture of 200 by 100, {50, 0} becomes {50, 25}, {0, 50} becomes {100, 50}, and {0, 0}
    // the natural size.
    if (size.x > 0) return {size.x, size.x * natural.y / natural.x};
    return size.y > 0 ? Vec2{size.y * natural.x / natural.y, size.y} : natural;
}

Vec2 Sprite::Size() const { return size.x > 0 && size.y > 0 ? size : Completed(size, NaturalSize()); }
Vec2 Picture::Size() const { return texture && (size.x <= 0 || size.y <= 0) ? Completed(size, texture->Size()) : size; }

/// As large as it must be to leave nothing of the box free, with the shape of the picture.
static Rect Covering(Rect box, Vec2 natural) {
    if (natural.x <= 0 || natural.y <= 0) return box;
    // The larger scale wins, so one side fits and the other stands over equally at both ends: 200
    // by 100 over a box of 100 by 100 has scale 1 and begins 50 further left.
    const float scale = std::max(box.width / natural.x, box.height / natural.y);
    const Vec2  more  = natural * scale - Vec2(box.width, box.height);
    return {box.x - more.x / 2, box.y - more.y / 2, box.width + more.x, box.height + more.y};
}

void Sprite::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    const SpriteArt* art = sprite.Find();
    if (!art) return;
    const auto way = [this] {
        // fillFrom names the side where the filling begins, FillWay the direction in which it
        // grows, hence the opposites.
        switch (fillFrom) {
            case Side::Right: return FillWay::Left;
            case Side::Bottom: return FillWay::Up;
            case Side::Top: return FillWay::Down;
            case Side::Center: return FillWay::Clockwise;
            default: return FillWay::Right;
        }
    };
    const float amount = fillAmount > 0 ? std::min(fillAmount, 1.f) : 0;  // NaN is not above 0
    if (amount == 0) return;
    const SpriteLook look{.color = color, .amount = amount, .way = way(), .grey = grey};
    const Rect       box = LocalRect(), cover = fill == Fill::Both ? Covering(box, art->size) : box;
    if (cover == box) return canvas.Draw(*art, box, look);
    canvas.PushClip(box);
    canvas.Draw(*art, cover, look);
    canvas.PopClip();
}

void Picture::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    if (!texture) return;
    const Rect box  = LocalRect();
    Rect       part = uv;
    // An empty box could make the cover 0 wide, and the shares below would divide by it.
    if (fill == Fill::Both && box.width > 0 && box.height > 0) {
        const Rect cover = Covering(box, {texture->Size().x * uv.width, texture->Size().y * uv.height});
        const Vec2 share{box.width / cover.width, box.height / cover.height};
        // The middle of uv, cut by what stands over: a whole texture of 200 by 100 in a square box
        // has shares {0.5, 1} and gives {0.25, 0, 0.5, 1}.
        part = {uv.x + uv.width * (1 - share.x) / 2, uv.y + uv.height * (1 - share.y) / 2, uv.width * share.x,
                uv.height * share.y};
    }
    canvas.Draw(texture, box, {.color = color, .uv = part, .radius = radius, .grey = grey, .mask = mask});
}

}  // namespace engine
