/*
 * Keeps flat lists of the widgets in the object tree, and lays them out, draws them and finds what
 * a touch meets. Refresh rebuilds the lists when they are out of date, Arrange places things until
 * nothing moves any more, and Follow passes alpha, press shifts and clipping from the outside in.
 * Draw and Hit run these steps first and then walk the same order, Draw from the bottom and Hit
 * from the top. The lists are shared static state that refers to widgets by pointer and to each
 * other by index, so an index is worth nothing after a rebuild.
 */
#include "engine/widgets/Screen.h"

#include "engine/canvas/Canvas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Texture.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

/// A panel and what it passes on to its widgets.
struct Screen::Layer {
    Panel*        panel  = nullptr;
    int           above  = -1;  // the panel it lies in
    int           in     = -1;  // the widget it stands in
    // Follow relies on layers being listed with rising `begin`, which Collect ensures by adding
    // them as it walks.
    size_t        begin  = 0;   // its first widget
    const Camera* camera = nullptr;
    float         alpha  = 1;
    Rect          room;     // for the anchors of its widgets, in its own coordinates
    Rect          visible;  // what of it can be seen, in the world
    bool          clips = false;
};

struct Screen::Shown {
    Widget*  widget;
    int      layer, above;     // its panel and the widget it stands in; -1: none
    int      ownDepth, depth;  // alone, and with those it stands in
    // Also the number of the bit in a layer mask that lets touches through to it.
    int      scene;            // the layer of its object, or the one it has from above
    // What stands in a widget follows it without a break: with the widget at 3 and an end of 7 it
    // is 4 to 6.
    int      end      = 0;     // the first widget that does not stand in it
    float    alpha    = 1;
    bool     isOut    = false;  // clipped away
    // The pose is worked out again only when the object's count differs from this.
    uint32_t seenPose = 0;
    Placing  pose;
    Vec2     shift, contentShift;  // by the pressed buttons it stands in, and with its own
};

struct Screen::Lists {
    uint32_t                          tree = 0;
    std::vector<Layer>                layers;
    std::vector<Shown>                widgets;    // in the order of the tree
    std::vector<int>                  fromBelow;  // their places, as they are drawn
    std::vector<std::pair<Row*, int>> rows;
    std::vector<int>                  anchored;
    std::vector<Anchor*>              anchors;
    std::vector<const Camera*>        cameras;  // the topmost first
};

// True at first, so that the first Refresh builds the lists whatever the tree count is.
bool          Screen::isStale = true;
Screen::Lists Screen::now;

namespace {

template <class T>
size_t At(T place) {
    return static_cast<size_t>(place);
}

Rect Common(const Rect& a, const Rect& b) {
    // Regions that do not meet give a width or height of 0, not a negative one.
    const float left = std::max(a.x, b.x), low = std::max(a.y, b.y);
    return {left, low, std::max(0.f, std::min(a.x + a.width, b.x + b.width) - left),
            std::max(0.f, std::min(a.y + a.height, b.y + b.height) - low)};
}

constexpr float DesignWidth = 640, DesignHeight = 960;

/// What a camera sees, as far as widgets need it. Without one it is the design's screen.
struct View {
    const Camera* camera;

    bool  IsFlat() const { return !camera || camera->IsOrthographic(); }
    Vec2  Pixels() const { return camera && camera->target ? camera->target->Size() : Input::ScreenSize(); }
    float Height() const {
        // A flat camera decides the height itself. Otherwise a screen of 1080 x 2400 gets 1422,
        // which makes it 640 wide, and one of 1920 x 1080 keeps 960 and is about 1707 wide.
        if (camera && IsFlat()) return camera->halfHeight * 2;
        return std::max(DesignHeight, DesignWidth * Pixels().y / Pixels().x);  // a tall screen keeps the width
    }
    Vec2 Size() const { return {Height() * Pixels().x / Pixels().y, Height()}; }
    Vec2 Center() const { return camera ? camera->Owner()->Position().XY() : Vec2(); }
    Rect Area() const {
        // With perspective there is no fixed rectangle, so the area is large enough to hold
        // practically anything.
        if (!IsFlat()) return {-1e9f, -1e9f, 2e9f, 2e9f};
        return {Center().x - Size().x / 2, Center().y - Size().y / 2, Size().x, Size().y};
    }

    Vec2 PixelOf(Vec3 point) const {
        // Without a camera the origin of the world lies in the middle of the screen.
        return camera ? camera->ToPixel(point).XY() : point.XY() * (Pixels().y / Height()) + Pixels() / 2;
    }
    /// The point of the object's plane that lies under the pixel.
    Vec3 Under(Vec2 pixel, const Object& object) const {
        const Vec3 there = object.Position();
        if (!camera)
            return {(pixel.x - Pixels().x / 2) * Height() / Pixels().y, (pixel.y - Pixels().y / 2) * Height() / Pixels().y,
                    there.z};
        const Ray   ray     = camera->PixelRay(pixel);
        const Vec3  normal  = object.Forward();
        const float towards = Dot(ray.direction, normal);
        // Follows the ray to the plane through the object's position. A ray parallel to it would
        // divide by zero and gives its origin instead.
        return towards == 0 ? ray.origin : ray.origin + ray.direction * (Dot(there - ray.origin, normal) / towards);
    }
    /// Where a camera with perspective shows the object on the canvas, as flat as widgets are.
    Placing Seen(const Object& object) const {
        // Projects the object's origin and the points one unit along its x and y, and takes the
        // differences as axes. That is exact at these three points; nearer and farther parts of
        // one widget are not drawn in different sizes.
        const auto at     = [&](Vec3 point) { return (PixelOf(object.ToWorld(point)) - Pixels() / 2) * (Height() / Pixels().y); };
        const Vec2 origin = at({});
        return {at({1, 0}) - origin, at({0, 1}) - origin, origin};
    }
};

const Camera* CameraOf(const Object& object) { return object.GetAbove<Camera>(); }

/// Does the box, with its shadow and badges, reach into the region?
bool Reaches(const Placing& pose, const Rect& box, const Rect& region) {
    constexpr float Around = 48;
    const Vec2      half{box.width / 2, box.height / 2}, middle = pose * Vec2{box.x + half.x, box.y + half.y};
    // The half extents of the turned box along the region's axes. Half sizes of 50 x 10 turned by
    // 90 degrees reach 10 in x and 50 in y, each plus the margin.
    const float     x = std::fabs(pose.x.x) * half.x + std::fabs(pose.y.x) * half.y + Around;
    const float     y = std::fabs(pose.x.y) * half.x + std::fabs(pose.y.y) * half.y + Around;
    return middle.x + x > region.x && middle.x - x < region.x + region.width && middle.y + y > region.y &&
           middle.y - y < region.y + region.height;
}

Rect Around(const std::array<Vec3, 4>& corners) {
    // A turned panel therefore clips to the upright rectangle around its corners.
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [low, high]   = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, low, right - left, high - low};
}

}  // namespace

// ---- who is there --------------------------------------------------------------------------------------------------

void Screen::Collect(Object& object, int layer, int above, int scene) {
    // Walks depth first, so a parent has a smaller index than whatever stands in it; Follow and
    // Place build on that. The parameters are copies, and what is changed here holds for this
    // object and those below it.
    Widget* widget = nullptr;
    // An object on layer 0 takes the layer of the nearest one above that has another.
    if (object.Layer() != 0) scene = object.Layer();
    for (Component* component : object.Components()) {
        if (auto* panel = dynamic_cast<Panel*>(component); panel && panel->IsEnabled()) {
            // `in` remembers the surrounding widget because `above` is reset: inside a panel
            // depths and press shifts start afresh, while alpha and being clipped away still come
            // in through `in`.
            now.layers.push_back(
                {.panel = panel, .above = layer, .in = above, .begin = now.widgets.size(), .camera = CameraOf(object)});
            layer = static_cast<int>(now.layers.size()) - 1;
            above = -1;
        } else if (auto* found = dynamic_cast<Widget*>(component); found && (found->IsEnabled() || found->ShowsDisabled())) {
            widget = found;
        } else if (auto* camera = dynamic_cast<Camera*>(component)) {  // for its widgets outside of all panels
            now.layers.push_back({.begin = now.widgets.size(), .camera = camera});
            layer = static_cast<int>(now.layers.size()) - 1;
        } else if (auto* anchor = dynamic_cast<Anchor*>(component)) {
            now.anchors.push_back(anchor);
        }
    }
    if (widget) {
        const int place = static_cast<int>(now.widgets.size());
        // Depths add up: 2 inside a widget of 10 makes 12.
        now.widgets.push_back({.widget   = widget,
                               .layer    = layer,
                               .above    = above,
                               .ownDepth = widget->depth,
                               .depth    = widget->depth + (above < 0 ? 0 : now.widgets[At(above)].depth),
                               .scene    = scene});
        // The nearest widget above may be a row farther up; only a direct child without an anchor
        // joins its line. Others with an anchor or a fill are left to Place.
        Row* line = above < 0 || widget->anchor != Side::None ? nullptr : dynamic_cast<Row*>(now.widgets[At(above)].widget);
        if (line && line->Owner() == object.Parent())
            line->items.push_back(widget);
        else if (widget->anchor != Side::None || widget->fill != Fill::No)
            now.anchored.push_back(place);
        if (auto* row = dynamic_cast<Row*>(widget)) {
            // Emptied before the children are visited, as they add themselves.
            row->items.clear();
            now.rows.emplace_back(row, place);
        }
        above = place;
    }
    for (Object* child : object.Children())
        if (child->IsActive()) Collect(*child, layer, above, scene);
    // Known only after the children are in. It goes by index, since adding them may have moved the
    // elements of the vector.
    if (widget) now.widgets[At(above)].end = static_cast<int>(now.widgets.size());
}

void Screen::Refresh() {
    if (!isStale && now.tree == Object::TreeCount()) return;
    isStale  = false;
    now.tree = Object::TreeCount();
    now.widgets.clear();
    now.fromBelow.clear();
    now.rows.clear();
    now.anchored.clear();
    now.anchors.clear();
    // Layer 0 always exists, so a widget's layer is a valid index even without a panel.
    now.layers.assign(1, {});  // for widgets outside of all panels
    for (Object* root : Roots())
        if (root->IsActive()) Collect(*root, 0, -1, 0);

    now.cameras.clear();
    // Collects just the cameras that some widget belongs to. Null may be among them and stands for
    // the design's screen.
    for (const Shown& shown : now.widgets)
        if (const Camera* camera = now.layers[At(shown.layer)].camera;
            std::find(now.cameras.begin(), now.cameras.end(), camera) == now.cameras.end())
            now.cameras.push_back(camera);
    // The highest order comes first and null last.
    std::stable_sort(now.cameras.begin(), now.cameras.end(),
                     [](const Camera* a, const Camera* b) { return a && (!b || a->order > b->order); });

    // Panels by depth, equal ones as the tree has them; in a panel the widgets likewise.
    std::vector<int> order(now.layers.size()), rank(now.layers.size());
    for (size_t i = 0; i < order.size(); ++i) order[i] = static_cast<int>(i);
    std::stable_sort(order.begin(), order.end(), [](int a, int b) {
        const auto depth = [](int i) { return now.layers[At(i)].panel ? now.layers[At(i)].panel->Depth() : 0; };
        return depth(a) < depth(b);
    });
    // Turns the order round, from places to layers. Depths of 0, 5, -1 and 2 give the order 2, 0,
    // 3, 1 and so the ranks 1, 3, 0, 2.
    for (size_t i = 0; i < order.size(); ++i) rank[At(order[i])] = static_cast<int>(i);
    for (size_t i = 0; i < now.widgets.size(); ++i) now.fromBelow.push_back(static_cast<int>(i));
    std::stable_sort(now.fromBelow.begin(), now.fromBelow.end(), [&](int a, int b) {
        const Shown &x = now.widgets[At(a)], &y = now.widgets[At(b)];
        // The sort is stable, so at equal depth a widget lies over the one it stands in, which
        // comes earlier in the tree.
        return std::pair(rank[At(x.layer)], x.depth) < std::pair(rank[At(y.layer)], y.depth);
    });
}

// ---- where it stands -----------------------------------------------------------------------------------------------

bool Screen::Place(const Shown& shown) {
    Widget&      widget = *shown.widget;
    Object&      object = *widget.Owner();
    const Shown* above  = shown.above < 0 ? nullptr : &now.widgets[At(shown.above)];
    const Rect   room   = above ? above->widget->LocalRect() : now.layers[At(shown.layer)].room;
    const Rect   inner  = widget.margin.In(room);
    // Written before Size is asked, so that the place below is worked out with the filled size.
    if (widget.fill == Fill::Width || widget.fill == Fill::Both) widget.size.x = inner.width;
    if (widget.fill == Fill::Height || widget.fill == Fill::Both) widget.size.y = inner.height;
    const Vec2 size = widget.Size();
    const Rect as{widget.pivot.x, widget.pivot.y, size.x, size.y};
    // Unless room, pivot or size changed, the object stays where it is, even if other code has
    // moved it since.
    if (widget.placedIn == inner && widget.placedAs == as) return false;
    widget.placedIn = inner;
    widget.placedAs = as;
    // The position it has before its first placing becomes its lasting offset; it must be read
    // before SetLocalPosition overwrites it.
    if (!widget.isPlaced) {
        widget.offset   = object.LocalPosition().XY();
        widget.isPlaced = true;
    }
    const Vec2    side = Fraction(widget.anchor);
    // The same fraction of the widget meets that of the room. In a room 400 wide with a side of 1,
    // a widget of 100 with a pivot of 0.5 stands at 350, its right edge at 400.
    Vec3          place{inner.x + side.x * inner.width + (widget.pivot.x - side.x) * size.x,
               inner.y + side.y * inner.height + (widget.pivot.y - side.y) * size.y};
    const Panel*  panel = now.layers[At(shown.layer)].panel;
    const Object* from  = above ? above->widget->Owner() : panel ? panel->Owner() : nullptr;
    // The place is in the coordinates of the surrounding widget or panel, or of the world without
    // either. With other objects in between it is converted to those of the parent.
    if (from != object.Parent()) place = object.Parent()->ToLocal(from ? from->ToWorld(place) : place);
    object.SetLocalPosition({place.x + widget.offset.x, place.y + widget.offset.y, object.LocalPosition().z});
    return true;
}

void Screen::Arrange() {
    constexpr int Most = 8;  // a change travels up and down through nested rows
    Refresh();
    // Done on every call, which is how anchors follow a change of the screen's size.
    for (Anchor* anchor : now.anchors) anchor->Place();
    for (int pass = 0; pass < Most; ++pass) {
        bool changed = false;
        for (Layer& layer : now.layers) layer.room = layer.panel ? layer.panel->BaseClip() : View{layer.camera}.Area();
        // Backwards, so inner rows come before the outer ones that need their sizes.
        for (auto row = now.rows.rbegin(); row != now.rows.rend(); ++row) {
            // A row of a list that nobody sees keeps what it has until it comes near.
            if (!now.widgets[At(row->second)].isOut || !row->first->HasFixedSize()) changed |= row->first->Arrange();
        }
        // Forwards, so a widget that fills its room has its size before those inside it are
        // placed.
        for (const int place : now.anchored) changed |= Place(now.widgets[At(place)]);
        // What is still unsettled after the last pass is taken up by the next Arrange.
        if (!changed) break;
    }
}

/// Poses, alpha and clipping as they are in this frame.
void Screen::Follow() {
    size_t     nextLayer = 0;
    // Prepares the layers that begin at or before this widget. By then the surrounding widget and
    // the outer layer are done, so their alpha and clipping can be taken over.
    const auto reach     = [&](size_t place) {
        for (; nextLayer < now.layers.size() && now.layers[nextLayer].begin <= place; ++nextLayer) {
            Layer&       layer = now.layers[nextLayer];
            const Layer* above = layer.above < 0 ? nullptr : &now.layers[At(layer.above)];
            // Alpha comes from the surrounding widget if there is one, else from the outer panel:
            // 0.5 outside and 0.8 of its own give 0.4.
            layer.alpha        = (layer.in < 0 ? above ? above->alpha : 1 : now.widgets[At(layer.in)].alpha) *
                          (layer.panel ? layer.panel->alpha : 1);
            layer.clips   = above && above->clips;
            layer.visible = layer.in >= 0 && now.widgets[At(layer.in)].isOut ? Rect{}
                                : layer.clips                                    ? above->visible
                                                                                 : View{layer.camera}.Area();
            if (!layer.panel || !layer.panel->IsClipped()) continue;
            layer.clips   = true;
            // A clip inside another can only make the visible region smaller.
            layer.visible = Common(layer.visible, Around(layer.panel->WorldCorners()));
        }
    };
    for (size_t i = 0; i < now.widgets.size(); ++i) {
        reach(i);
        Shown&       shown = now.widgets[i];
        const Layer& layer = now.layers[At(shown.layer)];
        const Shown* above = shown.above < 0 ? nullptr : &now.widgets[At(shown.above)];
        // depth is a plain field that reports no change, so it is compared here. This frame keeps
        // the old order, and the next Refresh rebuilds it.
        isStale |= shown.widget->depth != shown.ownDepth;
        shown.alpha = (above ? above->alpha : layer.alpha) * shown.widget->alpha;
        if (const uint32_t pose = shown.widget->Owner()->PoseCount(); pose != shown.seenPose) {
            shown.seenPose = pose;
            shown.pose     = Placing::Of(shown.widget->Owner()->WorldMatrix());
        }
        // The widget moves with those it stands in; its own content shift is passed on but not
        // applied to itself.
        shown.shift        = above ? above->shift + above->contentShift : Vec2();
        const Vec2 shift   = shown.widget->ContentShift();
        // Turned into the world by the axes of the pose, so a button at half scale moves its
        // content half as far.
        shown.contentShift = shown.pose.x * shift.x + shown.pose.y * shift.y;
        const Rect box     = shown.widget->LocalRect();
        // A widget without a size is not taken as out, since what stands in it may still be seen.
        const bool wasOut =
            std::exchange(shown.isOut, box.width > 0 && box.height > 0 && !Reaches(shown.pose, box, layer.visible));
        // Without clipping each widget is judged by itself, as it may reach beyond the one it
        // stands in.
        if (!layer.clips) continue;
        // In lists, what stands in a row that is out is out with it.
        if (shown.isOut != wasOut)
            for (size_t inside = i + 1; inside < At(shown.end); ++inside) now.widgets[inside].isOut = shown.isOut;
        // Skips what stands inside; the loop's own step then leads to `end`.
        if (shown.isOut) i = At(shown.end) - 1;
    }
}

void Screen::Draw(Canvas& canvas, const Camera* camera) {
    Arrange();
    Follow();
    if (std::find(now.cameras.begin(), now.cameras.end(), camera) == now.cameras.end()) return;
    const View view{camera};
    canvas.Begin(static_cast<int>(view.Pixels().x), static_cast<int>(view.Pixels().y), view.Height());
    // The canvas has its origin in the middle, so the world is moved by the camera's centre. With
    // perspective the poses are already those of the canvas.
    if (view.IsFlat()) canvas.Push(Placing::At(view.Center() * -1));

    int        open = -1;  // the panel whose clipping is set
    // Widgets of one panel follow each other in the order, so the clip changes only from panel to
    // panel. -1 closes the last one.
    const auto clip = [&](int layer) {
        if (layer == open) return;
        if (open >= 0 && now.layers[At(open)].clips) canvas.PopClip();
        if (layer >= 0 && now.layers[At(layer)].clips) canvas.PushClip(now.layers[At(layer)].visible);
        open = layer;
    };
    for (const int place : now.fromBelow) {
        const Shown& shown = now.widgets[At(place)];
        if (shown.isOut || shown.alpha <= 0 || now.layers[At(shown.layer)].camera != camera) continue;
        // The visible region is in world coordinates, which match the canvas only in a flat view.
        if (view.IsFlat()) clip(shown.layer);
        Placing pose = view.IsFlat() ? shown.pose : view.Seen(*shown.widget->Owner());
        // The shift is already in the world, so it is added to the origin and not scaled again by
        // the pose.
        pose.origin += shown.shift;
        canvas.Push(pose);
        if (shown.alpha < 1) canvas.PushAlpha(shown.alpha);
        shown.widget->Draw(canvas);
        if (shown.alpha < 1) canvas.PopAlpha();
        canvas.Pop();
    }
    // Has to come before the Pop below, to undo things in the reverse order of setting them.
    clip(-1);
    if (view.IsFlat()) canvas.Pop();
    canvas.End();
}

Rect Screen::VisibleFrom(const Object& object) {
    const auto* anchor = object.GetAbove<Anchor>();
    const Vec2  size = View{CameraOf(object)}.Size(), at = Fraction(anchor ? anchor->side : Side::Center);
    // The rectangle starts so that the object stands at its anchor's side: with a width of 640 it
    // begins at 0 for a fraction of 0, at -640 for 1 and at -320 for 0.5.
    return {-at.x * size.x, -at.y * size.y, size.x, size.y};
}

Vec3 Screen::Under(Vec2 pixel, const Object& object) { return View{CameraOf(object)}.Under(pixel, object); }

// ---- touches -------------------------------------------------------------------------------------------------------

Screen::Touched Screen::Hit(const Camera* camera, Vec2 pixel, uint32_t layerMask) {
    Arrange();
    Follow();
    // Tests in the object's own coordinates, on its own plane, so turned and scaled widgets need
    // no special case.
    const auto touches = [&](const Object& object, Rect box) { return box.Contains(object.ToLocal(Under(pixel, object)).XY()); };
    const Layer* layer = nullptr;
    for (size_t i = now.fromBelow.size(); i-- > 0;) {
        const Shown& shown = now.widgets[At(now.fromBelow[i])];
        const Layer* own   = &now.layers[At(shown.layer)];
        if (own->camera != camera) continue;
        // On leaving a panel its free space is asked before anything beneath, so a scroll view can
        // be dragged between its widgets.
        if (layer && own != layer)
            if (Touched gap = GapOf(*layer, pixel); gap.view) return gap;
        layer             = own;
        // With an axis of length zero there is no way back from the world to local coordinates.
        const bool isFlat = shown.pose.x == Vec2() || shown.pose.y == Vec2();  // grows from nothing
        // With scene 5 the mask needs the bit 0x20. Alpha is not asked, so a widget that is fully
        // transparent may still be touched.
        if (shown.isOut || isFlat || !shown.widget->TakesTouches() || !(layerMask >> shown.scene & 1)) continue;
        const Widget& widget = *shown.widget;
        // A touch area of its own replaces the box; without a size the box counts.
        const Vec2    size = widget.touchSize, low = widget.touchCenter - size / 2;
        const Object& object = *widget.Owner();
        if (!touches(object, size == Vec2() ? widget.LocalRect() : Rect{low.x, low.y, size.x, size.y})) continue;
        const Vec3 point = Under(pixel, object);
        // A part that its panel clips away does not take the touch, and the search goes on below.
        if (own->visible.Contains(point.XY())) return {shown.widget, nullptr, point};
    }
    // The last panel has no successor in the loop, so its free space is asked here.
    return layer ? GapOf(*layer, pixel) : Touched();
}

Screen::Touched Screen::Hit(Vec2 pixel, uint32_t layerMask) {
    Refresh();
    // The topmost camera with a widget or a scroll view under the pixel wins.
    for (const Camera* camera : now.cameras)
        if (const Touched touched = Hit(camera, pixel, layerMask); touched.widget || touched.view) return touched;
    return {};
}

/// Does the end of the object's path read like that? Others may stand between.
static bool IsCalled(const Object* object, std::string_view path) {
    // The last name must be the object's own; the others are looked for upwards, nearest first.
    // "Shop/btnBuy" fits Menu/Shop/List/btnBuy, but not Shop/btnBuy/Icon.
    size_t slash = path.rfind('/');
    if (object->Name() != path.substr(slash == path.npos ? 0 : slash + 1)) return false;
    while (slash != path.npos) {
        path  = path.substr(0, slash);
        slash = path.rfind('/');
        do object = object->Parent();
        while (object && object->Name() != path.substr(slash == path.npos ? 0 : slash + 1));
        if (!object) return false;
    }
    return true;
}

Vec2 Screen::PixelOf(const Widget& widget, Vec2 point) {
    const Object& object = *widget.Owner();
    return View{CameraOf(object)}.PixelOf(object.ToWorld(Vec3(point)));
}

std::optional<Screen::Found> Screen::Find(std::string_view name) {
    Arrange();
    std::optional<Found> covered;
    for (const Shown& shown : now.widgets) {
        const Widget& widget = *shown.widget;
        if (!IsCalled(widget.Owner(), name)) continue;
        const Rect box    = widget.LocalRect();
        const Vec2 middle = widget.touchSize == Vec2() ? Vec2{box.x + box.width / 2, box.y + box.height / 2} : widget.touchCenter;
        const Vec2 at     = PixelOf(widget, middle);
        // Asks what a finger would meet at that point. Something below the widget counts as the
        // widget itself.
        const Widget* met = Hit(at).widget;
        if (met && (met == &widget || met->Owner()->IsBelow(widget.Owner()))) return Found{at, true};
        // Keeps the first covered one as the answer if no other of that name can be reached.
        if (!covered) covered = Found{at, false};  // several may have the name: the one that a finger reaches
    }
    return covered;
}

Screen::Touched Screen::GapOf(const Layer& layer, Vec2 pixel) {
    // A layer without a panel gives null here as well, and so no gap.
    auto* view = dynamic_cast<ScrollView*>(layer.panel);
    if (!view || !view->canDrag) return {};
    const Vec3 point = Under(pixel, *view->Owner());
    return layer.visible.Contains(point.XY()) ? Touched{nullptr, view, point} : Touched();
}

Object* Pick(const Camera& camera, Vec2 pixel, uint32_t layerMask) {
    const Screen::Touched touched = Screen::Hit(&camera, pixel, layerMask);
    return touched.widget ? touched.widget->Owner() : touched.view ? touched.view->Owner() : nullptr;
}

// The comma makes the call part of a variable's initialisation, which registers Arrange for the
// Draw stage before the variable becomes true.
static const bool hasTurn = (AtStage(Stage::Draw, Screen::Arrange), true);

}  // namespace engine
