#include "engine/widgets/Label.h"

namespace engine {

COMPONENT(Label, Widget)

Vec2 Label::Size() const {
    if (caption.Text().empty()) return size;
    const Vec2 text = caption.LayOut(size.x).Size();
    if (caption.block.sizing == Sizing::Free && fill == Fill::No) return text;
    return {size.x > 0 ? size.x : text.x, size.y > 0 ? size.y : text.y};
}

std::string Label::LinkAt(Vec3 worldPoint) const {
    return caption.LayOut(size.x).LinkAt(LocalRect(), Owner()->ToLocal(worldPoint).XY());
}

void Label::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    if (!caption.Text().empty()) caption.Draw(canvas, LocalRect(), size.x, color);
}

}  // namespace engine
