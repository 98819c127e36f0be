#include "engine/widgets/Button.h"

#include "engine/loop/Time.h"

namespace engine {

COMPONENT(Button, Widget)
COMPONENT(Toggle, Button)

void Button::OnPress(bool down) {
    isDown    = down;
    changedAt = Time::Real();
}
void  Button::OnDisabled() { Widget::OnDisabled(); }
Vec2  Button::ContentShift() const { return {}; }
float Button::Pressed() const { return isDown; }
void  Button::Draw(Canvas&, float) {}

void Toggle::SetOn(bool on) {
    if (isOn == on) return;
    isOn = on;
    if (hasStarted) change(isOn);
}
void Toggle::Start() {
    hasStarted = true;
    change(isOn);
}
void Toggle::OnClick() { SetOn(!isOn); }
void Toggle::Draw(Canvas&, float) {}

}  // namespace engine
