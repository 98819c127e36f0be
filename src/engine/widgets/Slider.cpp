#include "engine/widgets/Slider.h"

namespace engine {

COMPONENT(Slider, Widget)
COMPONENT(ScrollBar, Widget)

void Slider::SetValue(float newValue) {
    newValue = Clamp01(newValue);
    if (steps > 0) newValue = std::round(newValue * static_cast<float>(steps)) / static_cast<float>(steps);
    if (value == newValue) return;
    value = newValue;
    change(value);
}
void Slider::Draw(Canvas&, float) {}
void Slider::OnPress(bool) {}
void Slider::OnDrag(Vec2) {}

void ScrollBar::SetValue(float newValue) {
    newValue = Clamp01(newValue);
    if (value == newValue) return;
    value = newValue;
    change(value);
}
void ScrollBar::SetBarSize(float share) { barSize = Clamp01(share); }
void ScrollBar::Draw(Canvas&, float) {}
void ScrollBar::OnDrag(Vec2) {}

}  // namespace engine
