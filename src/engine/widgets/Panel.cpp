/*
 * Works out the depth and the region of a panel and places anchors. Regions are in the panel's own
 * coordinates; the base clip is the panel's own or else its Room, and the final one adds the
 * offset, which the tests for visibility use. A changed depth, enabling and disabling are reported
 * to Screen, which keeps the panels in order.
 */
#include "engine/widgets/Panel.h"

#include "engine/widgets/Screen.h"

namespace engine {

COMPONENT(Panel, Component)
COMPONENT(Anchor, Component)

void Panel::SetDepth(int newDepth) {
    if (depth == newDepth) return;
    depth = newDepth;
    Screen::Changed();
}

int Panel::Depth() const {
    if (depth != Inherited) return depth;
    // The search starts at the parent, or the panel would find itself. An inner panel takes the
    // depth of the next one outside, and 0 if there is none.
    const Object* above  = Owner()->Parent();
    const Panel*  parent = above ? above->GetAbove<Panel>() : nullptr;
    return parent ? parent->Depth() : 0;
}

Rect Panel::Room() const { return Screen::VisibleFrom(*Owner()); }
Rect Panel::BaseClip() const {
    // From centre to lower left corner: a clip at 0, 0 of 200 x 100 gives -100, -50. One side
    // above 0 is enough to count as a clip.
    if (clip.width > 0 || clip.height > 0) return {clip.x - clip.width / 2, clip.y - clip.height / 2, clip.width, clip.height};
    return Room();
}
Vec2 Panel::BaseClipCenter() const {
    const Rect all = BaseClip();
    return {all.x + all.width / 2, all.y + all.height / 2};
}
Vec2 Panel::BaseClipSize() const { return {BaseClip().width, BaseClip().height}; }

std::array<Vec3, 4> Panel::WorldCorners() const {
    const Vec2 c = FinalClipCenter(), h = BaseClipSize() / 2;
    return {Owner()->ToWorld({c.x - h.x, c.y - h.y}), Owner()->ToWorld({c.x - h.x, c.y + h.y}),
            Owner()->ToWorld({c.x + h.x, c.y + h.y}), Owner()->ToWorld({c.x + h.x, c.y - h.y})};
}

bool Panel::Sees(Vec3 worldPoint) const {
    const Vec2 p = Owner()->ToLocal(worldPoint).XY() - FinalClipCenter(), h = BaseClipSize() / 2;
    // A point on the edge counts as seen.
    return std::fabs(p.x) <= h.x && std::fabs(p.y) <= h.y;
}

bool Panel::Sees(const Widget& widget) const {
    Vec2 low{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()}, high = low * -1;
    for (const Vec3 corner : widget.Corners()) {
        const Vec2 p = Owner()->ToLocal(corner).XY() - FinalClipCenter();
        low          = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high         = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    const Vec2 h = BaseClipSize() / 2;
    // Compares the box around the widget's corners with the region. Unlike a point, a widget that
    // merely touches the edge is not seen.
    return high.x > -h.x && high.y > -h.y && low.x < h.x && low.y < h.y;
}

void Panel::OnEnabled() { Screen::Changed(); }
void Panel::OnDisabled() { Screen::Changed(); }

void Anchor::Place() {
    const Rect seen = Screen::VisibleFrom(*Owner());  // from its own place, which is at the side
    // Only the size of the rectangle is used, measured from the centre: half of a width of 640
    // puts the anchor at x 320. This is relative to the parent, which has to stand in the middle
    // of the view.
    const Vec2 at   = Fraction(side) - Fraction(Side::Center);
    Owner()->SetLocalPosition({at.x * seen.width + offset.x, at.y * seen.height + offset.y, Owner()->LocalPosition().z});
}

}  // namespace engine
