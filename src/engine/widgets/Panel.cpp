#include "engine/widgets/Panel.h"

#include "engine/input/Input.h"
#include "engine/widgets/Screen.h"

namespace engine {

COMPONENT(Panel, Component)
COMPONENT(Anchor, Component)

int Panel::Depth() const {
    if (depth != Inherited) return depth;
    const Object* above  = Owner()->Parent();
    const Panel*  parent = above ? above->GetAbove<Panel>() : nullptr;
    return parent ? parent->Depth() : 0;
}

Rect Panel::Room() const { return Screen::VisibleFrom(*Owner()); }
Vec2 Panel::BaseClipCenter() const {
    if (clip.width > 0 || clip.height > 0) return {clip.x, clip.y};
    const Rect room = Room();
    return {room.x + room.width / 2, room.y + room.height / 2};
}
Vec2 Panel::BaseClipSize() const {
    if (clip.width > 0 || clip.height > 0) return {clip.width, clip.height};
    const Rect room = Room();
    return {room.width, room.height};
}

std::array<Vec3, 4> Panel::WorldCorners() const {
    const Vec2 c = FinalClipCenter(), h = BaseClipSize() / 2;
    return {Owner()->ToWorld({c.x - h.x, c.y - h.y}), Owner()->ToWorld({c.x - h.x, c.y + h.y}), Owner()->ToWorld({c.x + h.x, c.y + h.y}),
            Owner()->ToWorld({c.x + h.x, c.y - h.y})};
}

bool Panel::Sees(Vec3 worldPoint) const {
    const Vec2 p = Owner()->ToLocal(worldPoint).XY() - FinalClipCenter(), h = BaseClipSize() / 2;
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
    return high.x > -h.x && high.y > -h.y && low.x < h.x && low.y < h.y;
}

void Panel::OnEnabled() { Screen::Changed(); }
void Panel::OnDisabled() { Screen::Changed(); }

void Anchor::Wake() {
    Input::OnScreenResized += Bind<&Anchor::Place>(this);
    Place();
}
void Anchor::OnDestroyed() { Input::OnScreenResized -= Bind<&Anchor::Place>(this); }

void Anchor::Place() {
    const Rect seen = Screen::VisibleFrom(*Owner());  // from its own place, which is at the side
    const Vec2 at   = Fraction(side) - Fraction(Side::Center);
    Owner()->SetLocalPosition({at.x * seen.width + offset.x, at.y * seen.height + offset.y, Owner()->LocalPosition().z});
}

}  // namespace engine
