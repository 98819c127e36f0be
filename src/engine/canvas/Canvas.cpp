#include "engine/canvas/Canvas.h"

namespace engine {

Placing Placing::At(Vec2 position, float degrees, Vec2 scale) {
    const float c = std::cos(degrees * DegToRad), s = std::sin(degrees * DegToRad);
    return {{c * scale.x, s * scale.x}, {-s * scale.y, c * scale.y}, position};
}
Placing Placing::Of(const Mat4& pose) {
    return {{pose.m[0], pose.m[1]}, {pose.m[4], pose.m[5]}, {pose.m[12], pose.m[13]}};
}

struct Canvas::Parts {};

Canvas::Canvas() : parts(std::make_unique<Parts>()) {}
Canvas::~Canvas() = default;

void Canvas::Begin(int, int, float) {}
void Canvas::End() {}
void Canvas::Draw(const Shape&, Rect, Color, float) {}
void Canvas::Draw(const SpriteArt&, Rect, const SpriteLook&) {}
void Canvas::Draw(const std::shared_ptr<Texture>&, Rect, const PictureLook&) {}
void Canvas::Draw(const TextLayout&, Rect, const TextLook&) {}
void Canvas::Fill(Rect, Color) {}
void Canvas::Push(const Placing&) {}
void Canvas::Pop() {}
void Canvas::PushClip(Rect) {}
void Canvas::PopClip() {}
void Canvas::PushAlpha(float) {}
void Canvas::PopAlpha() {}
int  Canvas::DrawCalls() const { return 0; }

}  // namespace engine
