// All widgets that are shown: in which order they are drawn and touched.
#pragma once

#include "engine/widgets/Panel.h"

namespace engine {

class Camera;

/// The topmost touched widget at that pixel, as the camera sees it; none if the touch meets no widget of the layers.
/// The throw asks this to know whether a finger lies on the screen's widgets or on the alley.
Object* Pick(const Camera& camera, Vec2 pixel, uint32_t layerMask = ~0u);

/// The engine's side of it; game code needs only Pick.
class Screen {
public:
    struct Shown {
        Widget* widget;
        Panel*  panel;        // none: a widget outside of all panels
        int     parent;       // the widget it stands in, as a place in `InTree`; -1 if none
        int     depth;        // with those of the widgets it stands in
        float   opacity = 1;  // likewise
        Vec2    shift;        // likewise
    };

    /// Widgets or panels came, went or moved in the tree.
    static void Changed() { isStale = true; }
    /// In the order of the tree, up to date.
    static const std::vector<Shown>& InTree();
    /// Places in `InTree`, the lowest first.
    static const std::vector<int>& FromBelow();

    /// Sizes and places of everything shown.
    static void Arrange();
    /// The rectangle in which a panel's own anchors lie, in the panel's coordinates.
    static Rect RectOf(const Object& object);

private:
    static void Refresh();
    static void Collect(Object& object, Panel* panel, int parent);
    static bool Place(const Shown& shown);

    static bool               isStale;
    static std::vector<Shown> inTree;
    static std::vector<int>   fromBelow;
};

}  // namespace engine
