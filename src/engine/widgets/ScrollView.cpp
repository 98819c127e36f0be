/*
 * Scrolling works by shifting the view's own object and its clip by opposite amounts, so the
 * window stands still while the content passes through it. Fingers, springs, fading momentum and
 * bars all end in MoveBy. A touch runs through Hold, then BeginDrag, Drag and EndDrag, or LetGo if
 * it never dragged; LateStep then carries on the spring or the flick, and a spring goes first.
 * CentreOnChild listens for the end of a drag and springs the nearest child to the middle.
 */
#include "engine/widgets/ScrollView.h"

#include "engine/loop/Time.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Screen.h"
#include "engine/widgets/Slider.h"

namespace engine {

COMPONENT(ScrollView, Panel)
COMPONENT(DragHandle, Component)
COMPONENT(CentreOnChild, Component)

Rect ScrollView::Room() const {
    // The search starts above the owner, so a widget on the same object is not taken as the frame.
    const Object* parent = Owner()->Parent();
    const Widget* frame  = parent ? parent->GetAbove<Widget>() : nullptr;
    return frame ? frame->LocalRect() : Panel::Room();
}

Rect ScrollView::ContentBounds() const {
    // Sizes may be out of date until the next drawing, so they are worked out before being
    // measured.
    Screen::Arrange();
    return BoundsOfWidgets(*Owner());
}

void ScrollView::MoveBy(Vec3 distance) {
    Owner()->SetLocalPosition(Owner()->LocalPosition() + distance);
    // The clip is in the view's own coordinates, which have just moved; without this the window
    // would travel with the content.
    clipOffset -= distance.XY();
}

/// One axis: content from `low`, `length` long, in a view that begins at 0.
static float WayBackAlong(float low, float length, float view, float pivot) {
    // Short content rests at the pivot: 40 long in a view of 100 with pivot 1 belongs at 60.
    if (length <= view) return (view - length) * pivot - low;
    // For length 300 in a view of 100, low 20 gives -20, low -250 gives 50, and anything from -200
    // to 0 stays.
    return low > 0 ? -low : low + length < view ? view - low - length : 0;
}

Vec2 ScrollView::WayBack() const {
    const Rect content = ContentBounds();
    const Vec2 view = BaseClipSize(), low = FinalClipCenter() - view / 2;
    if (content.width == 0 && content.height == 0) return {};
    return {axis == Axis::Vertical ? 0 : WayBackAlong(content.x - low.x, content.width, view.x, contentPivot.x),
            axis == Axis::Horizontal ? 0 : WayBackAlong(content.y - low.y, content.height, view.y, contentPivot.y)};
}

bool ScrollView::Restrict(bool instant) {
    constexpr float Near = 0.1f;
    const Vec2      way  = WayBack();
    // The tolerance keeps rounding errors from starting a new spring again and again.
    if (way.Length() < Near) return false;
    if (instant) {
        momentum = {};
        MoveBy(Vec3(way));
    } else {
        SpringTo(Owner()->LocalPosition() + Vec3(way), 13);
    }
    return true;
}

void ScrollView::ResetPosition() {
    const Rect content = ContentBounds();
    const Vec2 view = BaseClipSize(), low = FinalClipCenter() - view / 2;
    isSpringing = false;
    momentum    = {};
    // With pivot 1 the upper ends meet: content of 300 in a view of 100 gets its low end 200 below
    // the view's.
    MoveBy({axis == Axis::Vertical ? 0 : low.x + (view.x - content.width) * contentPivot.x - content.x,
            axis == Axis::Horizontal ? 0 : low.y + (view.y - content.height) * contentPivot.y - content.y});
}

void ScrollView::SpringTo(Vec3 localPosition, float strength, Action<> end) {
    momentum       = {};
    springTarget   = localPosition;
    springStrength = strength;
    // Replaces the end of an earlier spring, which is then not called.
    springEnd      = end;
    isSpringing    = true;
}

// ---- the finger ----------------------------------------------------------------------------------------------------

/// While one finger moves it, others neither hold it nor let it go.
void ScrollView::Hold() {
    if (isDragging) return;
    // Remembered because the finger stops the motion here; LetGo needs it to finish what was
    // interrupted.
    wasHeldMoving = isSpringing || momentum != Vec3();
    isSpringing   = false;
    momentum      = {};
}

void ScrollView::LetGo() {
    // A view stopped halfway is treated like one that was dragged, so it still returns to its
    // bounds or to a page.
    if (!isDragging && std::exchange(wasHeldMoving, false)) EndDrag();
}

void ScrollView::BeginDrag() {
    isDragging = true;
    dragStarted();
}

void ScrollView::Drag(Vec2 distance) {
    if (axis == Axis::Vertical) distance.x = 0;
    if (axis == Axis::Horizontal) distance.y = 0;
    if (WayBack() != Vec2() && restrictsAfterDrag) distance = distance / 2;  // beyond its end the content resists
    MoveBy(Vec3(distance));
    const float passed = std::max(Time::Delta(), 0.001f);
    // Blending evens out jerky fingers: 10 units in 0.02 s are 500 a second, so momentum goes from
    // 0 to 300, then 420. The lower limit on the time avoids dividing by zero.
    momentum           = Lerp(momentum, Vec3(distance / passed), 0.6f);
    if (momentum.Length() < 1) momentum = {};
}

void ScrollView::EndDrag() {
    isDragging = wasHeldMoving = false;
    // If the content is out of bounds, the spring clears the momentum; otherwise the flick runs on
    // in LateStep.
    if (restrictsAfterDrag) Restrict(false);
    dragFinished();
}

void ScrollView::LateStep() {
    constexpr float Friction = 3.5f, Slow = 12;  // units a second at which it stands still
    const float     passed = Time::Delta();
    if (isSpringing) {
        // The exponential makes the speed independent of the frame rate: at strength 8, about 45
        // of 100 units are left after 0.1 s.
        const Vec3 way = springTarget - Owner()->LocalPosition(), rest = way * std::exp(-springStrength * passed);
        const bool ends = rest.Length() < 0.5f;
        MoveBy(ends ? way : way - rest);
        if (ends) {
            isSpringing = false;
            // The flag and the action are cleared before the call, so the action may itself start
            // a new spring.
            std::exchange(springEnd, {})();
        }
    } else if (!isDragging && momentum != Vec3()) {
        MoveBy(momentum * passed);
        momentum *= std::exp(-Friction * passed);
        if (momentum.Length() < Slow) momentum = {};
        // Once a flick carries the content past its end, this spring takes over and drops the
        // momentum.
        if (restrictsAfterDrag) Restrict(false);
    }
    if (horizontalBar || verticalBar) ShowInBars();
}

void ScrollView::OnDisabled() {
    Panel::OnDisabled();
    isDragging = isSpringing = false;
    momentum                 = {};
}

// ---- bars ----------------------------------------------------------------------------------------------------------

void ScrollView::ShowInBars() {
    // Binding happens in the first call only, for the bars set by then.
    if (!std::exchange(hasBars, true))
        for (ScrollBar* bar : {horizontalBar.Get(), verticalBar.Get()})
            if (bar) bar->change += Bind<&ScrollView::FollowBars>(this);
    if (!horizontalBar && !verticalBar) return;
    const Rect content = ContentBounds();
    const Vec2 view = BaseClipSize(), low = FinalClipCenter() - view / 2;
    // Setting a value may report a change, which would come back through FollowBars and stop the
    // spring or flick.
    isShowingBars = true;
    if (ScrollBar* bar = horizontalBar) {
        bar->SetBarSize(content.width > 0 ? view.x / content.width : 1);
        bar->SetValue(content.width > view.x ? (low.x - content.x) / (content.width - view.x) : 0);
    }
    if (ScrollBar* bar = verticalBar) {
        bar->SetBarSize(content.height > 0 ? view.y / content.height : 1);
        // Counted from the top, as y grows upwards: content 300 high starting 100 below a view of
        // 100 gives (300 - 100 - 100) / 200 = 0.5.
        bar->SetValue(content.height > view.y ? (content.y + content.height - low.y - view.y) / (content.height - view.y) : 0);
    }
    isShowingBars = false;
}

void ScrollView::FollowBars() {
    if (isShowingBars) return;
    const Rect content = ContentBounds();
    const Vec2 view = BaseClipSize(), low = FinalClipCenter() - view / 2;
    // The reverse of ShowInBars; an axis whose content fits does not move.
    Vec3       way;
    if (horizontalBar && content.width > view.x) way.x = low.x - content.x - horizontalBar->Value() * (content.width - view.x);
    if (verticalBar && content.height > view.y)
        way.y = low.y + view.y - content.y - content.height + verticalBar->Value() * (content.height - view.y);
    isSpringing = false;
    momentum    = {};
    MoveBy(way);
}

// ---- pages and cards -----------------------------------------------------------------------------------------------

void CentreOnChild::Start() {
    auto* view = Owner()->GetAbove<ScrollView>();
    if (!view) return;
    // The view's own spring would clear the momentum that Recentre reads, and compete with the one
    // to the child.
    view->restrictsAfterDrag = false;
    view->dragFinished += Bind<&CentreOnChild::Recentre>(this);
}

void CentreOnChild::Recentre() {
    constexpr float Ahead = 0.15f;  // a flick goes on to the next one
    const auto*     view  = Owner()->GetAbove<ScrollView>();
    if (!view) return;
    // Content moving left at 400 a second puts the point 60 units to the right, so the next page
    // can win.
    const Vec2 middle  = view->FinalClipCenter() - view->Momentum().XY() * Ahead;
    Object*    nearest = nullptr;
    float      least   = std::numeric_limits<float>::max();
    for (Object* child : Owner()->Children()) {
        const float distance = (view->Owner()->ToLocal(child->Position()).XY() - middle).Length();
        // Of two children equally near, the earlier one wins.
        if (!child->IsActive() || distance >= least) continue;
        nearest = child;
        least   = distance;
    }
    // Without an active child this is null, and CentreOn does nothing.
    CentreOn(nearest);
}

void CentreOnChild::CentreOn(Object* child) {
    auto* view = Owner()->GetAbove<ScrollView>();
    if (!view || !child) return;
    centred  = child;
    Vec2 way = view->FinalClipCenter() - view->Owner()->ToLocal(child->Position()).XY();
    if (view->axis == Axis::Vertical) way.x = 0;
    if (view->axis == Axis::Horizontal) way.y = 0;
    // Finished is sent when the spring arrives; a finger that stops it first prevents that, and
    // letting go centres anew.
    view->SpringTo(view->Owner()->LocalPosition() + Vec3(way), strength, Bind<&CentreOnChild::OnFinished>(this));
    started();
}

}  // namespace engine
