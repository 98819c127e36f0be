/*
 * Draws buttons and toggles and works out their animations from time stamps. A press or a switch
 * stores the new state and the real time of the change, and each Draw derives from these how far
 * the motion has got, so nothing is updated in between. The press reaches the button's own icon
 * and text through ContentShift, which Screen also hands on to widgets standing in it. A toggle
 * draws its knob over the button, and switches off the rest of its group before it reports its own
 * change.
 */
#include "engine/widgets/Button.h"

#include "engine/canvas/Canvas.h"
#include "engine/loop/Time.h"
#include "engine/widgets/Panel.h"

namespace engine {

COMPONENT(Button, Widget)
COMPONENT(Toggle, Button)

void Button::OnPress(bool down) {
    isDown    = down;
    changedAt = Time::Real();
}

void Button::OnDisabled() {
    Widget::OnDisabled();
    // With -1 Pressed gives 0 at once, so no release is played when the button is enabled again.
    isDown    = false;
    changedAt = -1;
}

float Button::Pressed() const {
    constexpr float Down = 0.06f, Back = 0.12f;  // seconds
    if (changedAt < 0) return 0;
    // 0.03 s after a press t is 0.5, half down; 0.03 s after a release t is 0.25, which leaves
    // 0.75.
    const float t = Clamp01((Time::Real() - changedAt) / (isDown ? Down : Back));
    return isDown ? t : 1 - t;
}

const Shape* Button::Face() const { return IsGrey() ? disabledShape.Find() : shape.Find(); }

Vec2 Button::ContentShift() const {
    const float  pressed = Pressed();
    // The face is looked up only while something is pressed. y points up, so the shift is
    // negative.
    const Shape* face    = pressed > 0 ? Face() : nullptr;
    return {0, face ? -face->PressDepth() * pressed : 0};
}

void Button::Draw(Canvas& canvas) {
    constexpr float Gap = 8;
    Rect            box = LocalRect();
    if (const Shape* face = Face()) canvas.Draw(*face, box, color, Pressed());
    // Moved after the face is drawn: the face gets the pressed value itself, icon and text get the
    // shift.
    box.y += ContentShift().y;

    const SpriteArt* art     = icon.Find();
    const bool       hasText = !caption.Text().empty();
    Vec2             picture = art ? art->size : Vec2();
    // Scales both sides by the height: 64 x 32 with iconSize 16 becomes 32 x 16.
    if (art && iconSize > 0) picture = picture * (iconSize / picture.y);
    // At least 1, because a width of 0 would ask LayOut for an unlimited line.
    const float room = std::max(1.f, box.width - inset * 2 - (art && !stacked ? picture.x + Gap : 0));
    const Vec2  text = hasText ? caption.LayOut(room).Size() : Vec2();
    const float gap  = art && hasText && !stacked ? Gap : 0;
    // Icon and text are centred as one block. In a box 200 wide with a 32 wide icon, the gap of 8
    // and a text of 60 the block is 100: the icon starts at 50, the text at 90.
    const Vec2  all  = stacked ? Vec2{box.width, picture.y + text.y} : Vec2{picture.x + gap + text.x, box.height};
    if (art) {
        // Stacked in a box 100 high, an icon of 40 and a text of 20 take 20 to 80: the text 20 to
        // 40, the icon 40 to 80.
        const Vec2 at = stacked ? Vec2{box.x + (box.width - picture.x) / 2, box.y + (box.height + all.y) / 2 - picture.y}
                                : Vec2{box.x + (box.width - all.x) / 2, box.y + (box.height - picture.y) / 2};
        canvas.Draw(*art, {at.x, at.y, picture.x, picture.y}, {.grey = IsGrey()});
    }
    if (!hasText) return;
    const Rect line = stacked ? Rect{box.x + (box.width - text.x) / 2, box.y + (box.height - all.y) / 2, text.x, text.y}
                              : Rect{box.x + (box.width + all.x) / 2 - text.x, box.y, text.x, box.height};
    caption.Draw(canvas, line, room, Ink(), IsGrey());
}

// ---- toggles -------------------------------------------------------------------------------------------------------

void Toggle::SetOn(bool nowOn) {
    if (on == nowOn) return;
    on        = nowOn;
    // The toggle's own time stamp, for the knob; Button has another one for the press.
    changedAt = Time::Real();
    // Until Start has run only the state is kept; Start then reports it.
    if (!hasStarted) return;
    // The handlers of the others run in the loop below and may destroy toggles, so self is tested
    // before the last call.
    const Ref<Toggle> self  = this;
    const Panel*      panel = Owner()->GetAbove<Panel>();
    const Object*     scope = panel ? panel->Owner() : Owner()->Parent();
    // The others go off with `on` false, so they skip this loop and the recursion ends there.
    // Comparing panels leaves out toggles of panels nested in this one.
    if (on && !group.empty() && scope)
        for (const Ref<Toggle> other : scope->GetAllBelow<Toggle>(Among::All))
            if (other && other != this && other->group == group && other->Owner()->GetAbove<Panel>() == panel)
                other->SetOn(false);
    if (self) change(Owner(), on);
}

void Toggle::Start() {
    hasStarted = true;
    change(Owner(), on);
}

void Toggle::OnClick() {
    // A touch on the toggle that is on does nothing in a group, unless canBeNone allows it.
    if (!on || group.empty() || canBeNone) SetOn(!on);
}

const Shape* Toggle::Face() const { return on && !onShape.IsEmpty() ? onShape.Find() : Button::Face(); }

void Toggle::Draw(Canvas& canvas) {
    constexpr float Slide = 0.18f, Inset = 6;  // seconds, pixels
    Button::Draw(canvas);
    const Shape* face = (on && !onKnob.IsEmpty() ? onKnob : knob).Find();
    if (!face) return;
    const Rect  box   = LocalRect();
    // A toggle that was never switched shows the knob at its end at once. In a box of 100 x 40 the
    // knob is 28 wide and slides from x 6 to 66.
    const float moved = changedAt < 0 ? 1 : Clamp01((Time::Real() - changedAt) / Slide), at = on ? moved : 1 - moved;
    const float size = box.height - Inset * 2;
    canvas.Draw(*face, {box.x + Inset + (box.width - Inset * 2 - size) * at, box.y + Inset, size, size});
}

}  // namespace engine
