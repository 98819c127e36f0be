/*
 * Follows each finger from touch to release and turns it into presses, hovers, drags, clicks and
 * scrolling. Deliver runs in the Touches stage and passes each touch to Begin, Move or End, with a
 * Finger kept under its id between frames. Begin picks the widget and the lists around it, Move
 * may turn the press into scrolling, and End decides whether it was a click. The last click is
 * shared by all fingers: it serves to ignore hasty repeats and to find double clicks.
 */
#include "engine/widgets/Touches.h"

#include "engine/log/Log.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/TextInput.h"

namespace engine {

std::map<int, Touches::Finger> Touches::fingers;
Vec3                           Touches::lastPoint;
Event<Widget*>                 Touches::clicked;
bool                           Touches::hasClicked = false;
Touches::Click                 Touches::last;

constexpr float DoubleClick = 0.35f;  // seconds between two clicks

/// The list that a finger on this object moves: the one its drag handle names, else the nearest above.
static ScrollView* ViewFor(const Object& object) {
    if (const auto* handle = object.GetAbove<DragHandle>()) {
        // A disabled handle stops the search, so no list moves, not even one further up. An
        // enabled one without a list falls through to the nearest above.
        if (!handle->IsEnabled()) return nullptr;
        if (handle->scrollView) return handle->scrollView;
    }
    return object.GetAbove<ScrollView>();
}

/// Lists stand in lists: the one around this one that a finger may move too.
static ScrollView* Around(const ScrollView& view) {
    const Object* parent = view.Owner()->Parent();
    return parent ? ViewFor(*parent) : nullptr;
}

/// Of the lists around the finger the nearest that moves in its direction, else the nearest that moves at all.
static ScrollView* Along(ScrollView* nearest, Vec2 way) {
    // The axis that does not fit. For {12, 3} a vertical list is passed over in favour of a
    // horizontal one around it. Without a direction, as in Begin, this is Horizontal, so a
    // vertical list is preferred.
    const Axis  other = std::fabs(way.x) > std::fabs(way.y) ? Axis::Vertical : Axis::Horizontal;
    ScrollView* any   = nullptr;
    for (ScrollView* view = nearest; view; view = Around(*view)) {
        if (!view->canDrag) continue;
        if (view->axis != other) return view;
        if (!any) any = view;
    }
    return any;
}

bool Touches::IsRepeated(Vec2 pixel) {
    // A thirtieth of the screen's height: 36 pixels of 1080.
    const float near = Input::ScreenSize().y / 30;
    return Time::Real() - last.at < DoubleClick && (pixel - last.place).Length() < near;
}

/// A second touch right after the first, at the same place, means the same thing. If that has closed its screen, it must not
/// press what lay below.
bool Touches::IsLeftOver(Vec2 pixel) {
    const bool isGone = !last.widget || !last.widget->Owner()->IsActive();
    return isGone && IsRepeated(pixel);
}

void Touches::Begin(Finger& finger, const Touch& touch) {
    finger                = {};
    const bool isLeftOver = IsLeftOver(touch.position);
    if (IsRepeated(touch.position)) last.at = Time::Real();  // a hasty finger goes on while the next screen comes up
    // The finger stays empty, so Move and End find neither widget nor list and the whole touch has
    // no effect.
    if (isLeftOver) return;
    const Screen::Touched touched = Screen::Hit(touch.position);
    Widget*               widget  = touched.widget;
    ScrollView*           view    = widget ? ViewFor(*widget->Owner()) : touched.view;

    // The view is provisional, as there is no direction yet; Move chooses again from `nearest`.
    finger    = {.pressed = widget, .nearest = view, .view = Along(view, {}), .begin = touch.position, .point = touched.point};
    // Set before OnPress, because a slider reads it there.
    lastPoint = touched.point;
    if (TextInput* field = TextInput::InFocus(); field && field != widget) field->SetFocus(false);
    // Holds every list on the way out, not just the chosen one; End releases the same chain.
    for (; view; view = Around(*view)) view->Hold();
    if (!finger.pressed) return;
    finger.isOver = true;
    widget->OnPress(true);
    // A handler may do away with the widget. The Ref shows that, the plain pointer would not, so
    // it is tested again before the next call.
    if (finger.pressed) widget->press(widget->Owner(), true);
    if (finger.pressed) widget->hover(widget->Owner(), true);
}

void Touches::Move(Finger& finger, const Touch& touch) {
    constexpr float ScrollsAfter = 10;  // pixels
    const Object*   touched      = finger.pressed ? finger.pressed->Owner() : finger.view ? finger.view->Owner() : nullptr;
    if (!touched) return;
    const Vec3 before = std::exchange(finger.point, Screen::Under(touch.position, *touched));
    lastPoint         = finger.point;

    if (Widget* widget = finger.pressed) {
        // Once the finger scrolls this stays false, so coming back over the widget does not press
        // it again.
        const bool isOver = !finger.scrolls && Screen::Hit(touch.position).widget == widget;
        if (isOver != finger.isOver) {
            finger.isOver = isOver;
            widget->OnPress(isOver);
            if (finger.pressed) widget->hover(widget->Owner(), isOver);
        }
        // Called even when the finger has left the widget, so a knob can be dragged from beyond
        // its box. The distance is in the widget's own units.
        if (finger.pressed) widget->OnDrag((widget->Owner()->ToLocal(finger.point) - widget->Owner()->ToLocal(before)).XY());
        if (finger.pressed && touch.delta != Vec2()) widget->drag(widget->Owner(), touch.delta);
    }
    ScrollView* view = finger.view;
    if (!view || !view->IsActiveAndEnabled()) return;
    // Measured from the beginning of the touch, so a slow finger gets there too.
    if (!finger.scrolls && (touch.position - finger.begin).Length() > ScrollsAfter) {
        finger.scrolls = true;
        finger.view = view = Along(finger.nearest, touch.position - finger.begin);
        // Takes the press back just once, and only if the widget still counts as pressed.
        if (Widget* widget = finger.pressed; widget && std::exchange(finger.isOver, false)) {
            widget->OnPress(false);
            if (finger.pressed) widget->hover(widget->Owner(), false);
        }
        // `scrolls` stays true without a view: this finger moves no list from now on, and its
        // release is no click.
        if (view->isDragging) return finger.view = nullptr, void();  // by another finger: both together would be too fast
        view->BeginDrag();
    }
    if (!finger.scrolls || !finger.view) return;
    const Object& frame = *view->Owner()->Parent();
    view->Drag((frame.ToLocal(finger.point) - frame.ToLocal(before)).XY());
}

void Touches::End(Finger& finger, const Touch& touch) {
    for (Ref<ScrollView> view = finger.nearest, next; view; view = next) {
        // Looked up before the list hears of the release, as that call may change what stands
        // around it.
        next                = Around(*view.Get());
        const bool scrolled = finger.scrolls && view == finger.view;
        scrolled ? view->EndDrag() : view->LetGo();
    }
    Widget* widget = finger.pressed;
    if (!widget) return;
    // Decided before the handlers below run, since they may move or disable the widget.
    const bool isClick = !finger.scrolls && widget->IsActiveAndEnabled() && Screen::Hit(touch.position).widget == widget;
    // If the finger is no longer over the widget, Move has sent this already. `press` is raised in
    // either case, to match the one in Begin.
    if (finger.isOver) widget->OnPress(false);
    if (finger.pressed) widget->press(widget->Owner(), false);
    if (finger.pressed && finger.isOver) widget->hover(widget->Owner(), false);
    if (!isClick || !finger.pressed || hasClicked) return;
    // A second click cannot be the first of another pair, so four quick clicks make two double
    // clicks. Begin has set last.at anew if the touch was at the same place, so the time then
    // counts from there.
    const bool isSecond = last.widget == widget && !last.isSecond && Time::Real() - last.at < DoubleClick;
    // Stored before the handlers run, so that IsLeftOver knows of the click if one of them closes
    // the screen.
    last                = {widget, touch.position, Time::Real(), isSecond};
    // Only a button or a widget with a listener for `click` uses up the frame's click; others
    // leave it to the next finger.
    if (!widget->click.IsEmpty() || dynamic_cast<Button*>(widget)) hasClicked = true, clicked(widget);
    widget->OnClick();
    if (finger.pressed) widget->click(widget->Owner());
    if (finger.pressed && isSecond) widget->doubleClick(widget->Owner());
}

void Touches::Deliver() {
    hasClicked = false;
    // A time in the future would give a negative difference, and touches at that place would count
    // as repeated until the clock caught up.
    if (Time::Real() < last.at) last = {};  // the clocks were set back
    for (const Touch& touch : Input::Touches()) {
        Finger& finger = fingers[touch.id];
        // Caught for each touch, so that one failing handler neither holds up the other fingers
        // nor keeps an ended one in the map.
        try {
            if (touch.phase == Touch::Phase::Began)
                Begin(finger, touch);
            else if (touch.phase == Touch::Phase::Ended)
                End(finger, touch);
            else
                Move(finger, touch);
        } catch (const std::exception& error) {
            LogEscaped("touching " + (finger.pressed ? finger.pressed->Owner()->Path() : "a widget that is gone"), error);
        }
        if (touch.phase == Touch::Phase::Ended) fingers.erase(touch.id);
    }
}

// Initialising this constant enters Deliver in its stage; the value itself is not used here.
static const bool hasTurn = (AtStage(Stage::Touches, Touches::Deliver), true);

}  // namespace engine
