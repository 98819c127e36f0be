#include "engine/widgets/ScrollView.h"

#include "engine/widgets/Slider.h"

namespace engine {

COMPONENT(ScrollView, Panel)
COMPONENT(DragHandle, Component)
COMPONENT(CentreOnChild, Component)

void ScrollView::Wake() {}
void ScrollView::Start() {}
void ScrollView::LateStep() {}
void ScrollView::OnDisabled() { Panel::OnDisabled(); }
void ScrollView::MoveBy(Vec3 distance) {
    Owner()->SetLocalPosition(Owner()->LocalPosition() + distance);
    clipOffset -= distance.XY();
}
void ScrollView::MoveTo(Vec3 localPosition) { MoveBy(localPosition - Owner()->LocalPosition()); }
bool ScrollView::Restrict(bool) { return false; }
void ScrollView::ResetPosition() {}
Rect ScrollView::ContentBounds() const { return {}; }
void ScrollView::SpringTo(Vec3 localPosition, float, Action<> end) {
    MoveTo(localPosition);
    end();
}

void CentreOnChild::Start() {}
void CentreOnChild::Recentre() {}
void CentreOnChild::CentreOn(Object*) {}

}  // namespace engine
