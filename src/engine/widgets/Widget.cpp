/*
 * Gives widgets their rectangle, background and touch test, and reads sides, fills and paddings
 * from text. The rectangle lies around the pivot in local units; corners and drawing build on it.
 * Screen is told whenever a widget is enabled or disabled.
 */
#include "engine/widgets/Widget.h"

#include "engine/canvas/Canvas.h"
#include "engine/widgets/Screen.h"

namespace engine {

COMPONENT(Widget, Component)
COMPONENT(Box, Widget)

/// "top-right" and "TopRight" are the same.
static bool SameName(std::string_view text, std::string_view name) {
    size_t at = 0;
    for (const char c : text) {
        if (c == '-') continue;
        if (at == name.size() ||
            std::tolower(static_cast<unsigned char>(c)) != std::tolower(static_cast<unsigned char>(name[at])))
            return false;
        ++at;
    }
    // The name must be used up too, else "top" would match "TopLeft", which is tried earlier.
    return at == name.size();
}

bool ReadValue(std::string_view text, Side& side) {
    constexpr std::string_view Names[] = {"BottomLeft", "Left",        "TopLeft", "Top",   "TopRight",
                                          "Right",      "BottomRight", "Bottom",  "Center"};
    // The index becomes the Side, so these names, the enum and the table in Fraction must keep the
    // same order.
    for (int i = 0; i < 9; ++i)
        if (SameName(text, Names[i])) return side = static_cast<Side>(i), true;
    // Unknown text also leaves None behind, but returns false.
    side = Side::None;
    return text == "none";
}

Vec2 Fraction(Side side) {
    constexpr Vec2 Fractions[] = {{0, 0}, {0, 0.5f}, {0, 1}, {0.5f, 1}, {1, 1}, {1, 0.5f}, {1, 0}, {0.5f, 0}, {0.5f, 0.5f}};
    // None counts as the centre.
    return Fractions[side == Side::None ? 8 : static_cast<int>(side)];
}

bool ReadValue(std::string_view text, Fill& fill) {
    bool both = false;
    if (text == "width") return fill = Fill::Width, true;
    if (text == "height") return fill = Fill::Height, true;
    if (!ReadValue(text, both)) return false;
    return fill = both ? Fill::Both : Fill::No, true;
}

bool ReadValue(std::string_view text, Padding& padding) {
    Rect all;
    // Four values are tried before two; 10 and 20 alone become {10, 20, 10, 20}.
    if (ReadValue(text, all)) return padding = {all.x, all.y, all.width, all.height}, true;
    Vec2 two;
    if (!ReadValue(text, two)) return false;
    return padding = {two.x, two.y, two.x, two.y}, true;
}

Rect Widget::LocalRect() const {
    const Vec2 now = Size();
    // A size of 100 by 40 with its pivot at {0.5, 0.5} begins at {-50, -20}.
    return {-pivot.x * now.x, -pivot.y * now.y, now.x, now.y};
}

std::array<Vec3, 4> Widget::Corners() const {
    const Rect r = LocalRect();
    return {Owner()->ToWorld({r.x, r.y}), Owner()->ToWorld({r.x, r.y + r.height}),
            Owner()->ToWorld({r.x + r.width, r.y + r.height}), Owner()->ToWorld({r.x + r.width, r.y})};
}

bool Widget::TakesTouches() const {
    // Without `touch` nothing else counts. With it, a widget takes touches if it blocks or
    // somebody listens.
    return touch &&
           (blocks || !press.IsEmpty() || !click.IsEmpty() || !drag.IsEmpty() || !doubleClick.IsEmpty() || !hover.IsEmpty());
}

void Widget::Draw(Canvas& canvas) {
    if (const Shape* box = shape.Find()) canvas.Draw(*box, LocalRect(), color);
}

void Widget::OnEnabled() { Screen::Changed(); }
void Widget::OnDisabled() { Screen::Changed(); }

}  // namespace engine
