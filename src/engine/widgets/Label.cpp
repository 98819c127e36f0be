/*
 * Measures a label, draws it and finds its links, laying the text out with the same Room in all
 * three.
 */
#include "engine/widgets/Label.h"

#include "engine/canvas/Canvas.h"

namespace engine {

COMPONENT(Label, Widget)

Vec2 Label::Size() const {
    if (caption.Text().empty()) return size;
    const Vec2 text = caption.LayOut(Room()).Size() + pad.Size();
    if (caption.block.sizing == Sizing::Free && fill == Fill::No) return text;
    // Each side is decided alone: a size of 200 x 0 gives 200 by the height of the text, padding
    // included.
    return {size.x > 0 ? size.x : text.x, size.y > 0 ? size.y : text.y};
}

std::string Label::LinkAt(Vec3 worldPoint) const {
    return caption.LayOut(Room()).LinkAt(pad.In(LocalRect()), Owner()->ToLocal(worldPoint).XY());
}

void Label::Draw(Canvas& canvas) {
    if (const Shape* box = shape.Find()) canvas.Draw(*box, LocalRect());  // its colour is that of the text
    if (!caption.Text().empty()) caption.Draw(canvas, pad.In(LocalRect()), Room(), color);
}

}  // namespace engine
