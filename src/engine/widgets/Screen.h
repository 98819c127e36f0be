// All widgets that are shown: where they stand and in which order they are drawn and touched.
#pragma once

#include "engine/widgets/Panel.h"

namespace engine {

class Camera;
class ScrollView;

/// The topmost touch area at that pixel, as the camera sees it; none if there is none on these layers. The throw asks this
/// to know whether a finger lies on a widget or on the alley. Widgets on the default layer count to the one they stand in.
Object* Pick(const Camera& camera, Vec2 pixel, uint32_t layerMask = ~0u);

/// The engine's side of it; game code needs only Pick. Widgets belong to the nearest camera above them, those without one to
/// a camera of the design's size.
class Screen {
public:
    /// Widgets or panels came, went or changed their depth.
    static void Changed() { isStale = true; }
    /// Works out all sizes and places now; else it happens before drawing.
    static void Arrange();
    /// The picture of what belongs to the camera, over what its target shows already. Nothing if that is nothing.
    static void Draw(Canvas& canvas, const Camera* camera);

    struct Touched {
        Widget*     widget = nullptr;
        ScrollView* view   = nullptr;  ///< its gaps were touched, or the widget stands in it
        Vec3        point;             ///< in the world
    };
    static Touched Hit(const Camera* camera, Vec2 pixel, uint32_t layerMask = ~0u);
    /// Through all cameras, the topmost first.
    static Touched Hit(Vec2 pixel, uint32_t layerMask = ~0u);
    /// The point of the object's own plane that lies under the pixel, in the world.
    static Vec3 Under(Vec2 pixel, const Object& object);

    /// Where a point of the widget's own coordinates is seen.
    static Vec2 PixelOf(const Widget& widget, Vec2 point);
    struct Found {
        Vec2 pixel;      ///< the middle of its touch area
        bool isInReach;  ///< a finger there meets it, and nothing that lies over it
    };
    /// The widget of that name, as Input::Tap takes it; none if none is shown.
    static std::optional<Found> Find(std::string_view name);

    /// What the camera above the object sees, with its origin where the object's anchor stands.
    static Rect VisibleFrom(const Object& object);

private:
    struct Layer;
    struct Shown;
    struct Lists;

    static void    Refresh();
    static void    Collect(Object& object, int layer, int above, int scene);
    static bool    Place(const Shown& shown);
    static void    Follow();
    static Touched GapOf(const Layer& layer, Vec2 pixel);

    static bool  isStale;
    static Lists now;
};

}  // namespace engine
