/*
 * Draws a value between 0 and 1 as a filled bar, a knob or the seen part of a list, and turns a
 * finger's place or movement into a new value. The handlers here write through Gauge::SetValue,
 * which limits the value and raises `change` only if it differs; drawing just reads it. A slider
 * goes by where the finger is, a scroll bar by how far it has moved.
 */
#include "engine/widgets/Slider.h"

#include "engine/canvas/Canvas.h"
#include "engine/widgets/Touches.h"

namespace engine {

COMPONENT(Gauge, Widget)
COMPONENT(Slider, Gauge)
COMPONENT(ScrollBar, Gauge)

void Gauge::SetValue(float newValue) {
    newValue = newValue > 0 ? std::min(newValue, 1.f) : 0;  // NaN is not above 0
    // Compared after limiting, so a finger that pushes on beyond an end raises nothing more.
    if (value == newValue) return;
    value = newValue;
    change(value);
}

void Gauge::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    const Shape* face = bar.Find();
    if (!face || !(value > 0)) return;
    const Rect  box  = LocalRect();
    const float part = std::min(value, 1.f);
    Rect        full{box.x + inset, box.y + inset, box.width - inset * 2, box.height - inset * 2};
    // A short bar stays as long as it is thick, so that its ends keep their shape.
    if (vertical) {
        const float length = std::max(full.height * part, full.width);
        // y grows upwards, so the bar hangs from the upper edge and grows down.
        full               = {full.x, full.y + full.height - length, full.width, length};
    } else {
        full.width = std::max(full.width * part, full.height);
    }
    canvas.Draw(*face, full);
}

// ---- sliders -------------------------------------------------------------------------------------------------------

void Slider::Draw(Canvas& canvas) {
    Gauge::Draw(canvas);
    const Shape* face = knob.Find();
    if (!face) return;
    const Rect box = LocalRect();
    // The knob's centre travels the box less one knob, so it stays inside at both ends: 300 wide
    // with a knob of 60, it runs from 30 to 270.
    const Vec2 at  = vertical ? Vec2{box.x + box.width / 2, box.y + knobSize / 2 + (box.height - knobSize) * (1 - value)}
                              : Vec2{box.x + knobSize / 2 + (box.width - knobSize) * value, box.y + box.height / 2};
    canvas.Draw(*face, {at.x - knobSize / 2, at.y - knobSize / 2, knobSize, knobSize});
}

void Slider::OnPress(bool down) {
    if (down) OnDrag({});
}

void Slider::OnDrag(Vec2) {
    const Rect box   = LocalRect();
    // Touches sets its last point before it calls OnPress or OnDrag, so this is the present touch.
    const Vec2 touch = Owner()->ToLocal(Touches::LastPoint()).XY();
    const auto along = [this](float from, float length, float at) {
        // The reverse of the sum in Draw: in a box of 300 from 0 with a knob of 60, a touch at 210
        // gives (210 - 30) / 240 = 0.75. The 1 keeps a box no longer than its knob from dividing
        // by 0.
        return (at - from - knobSize / 2) / std::max(length - knobSize, 1.f);
    };
    SetValue(vertical ? 1 - along(box.y, box.height, touch.y) : along(box.x, box.width, touch.x));
}

// ---- scroll bars ---------------------------------------------------------------------------------------------------

void ScrollBar::Draw(Canvas& canvas) {
    Widget::Draw(canvas);
    const Shape* face = bar.Find();
    if (!face || barSize >= 1) return;
    constexpr float Shortest = 24;
    const Rect      box      = LocalRect();
    // At least Shortest, but no longer than the box: of 400 a share of 0.03 would be 12 and
    // becomes 24.
    const float     length = vertical ? box.height : box.width, part = std::min(std::max(length * barSize, Shortest), length);
    const float     begin = (length - part) * value;
    canvas.Draw(*face, vertical ? Rect{box.x, box.y + length - begin - part, box.width, part}
                                : Rect{box.x + begin, box.y, part, box.height});
}

void ScrollBar::OnDrag(Vec2 distance) {
    const Rect  box    = LocalRect();
    const float length = (vertical ? box.height : box.width) * (1 - barSize);
    // Dragging down has a negative y and must raise the value, as 0 is at the top.
    if (length > 0) SetValue(value + (vertical ? -distance.y : distance.x) / length);
}

}  // namespace engine
