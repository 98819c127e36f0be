// From fingers to widgets: who is pressed, clicked and dragged, and which list scrolls.
#pragma once

#include "engine/input/Input.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

class Touches {
public:
    /// Brings the touches of this frame to the widgets.
    static void Deliver();
    /// Where the last touch began or is, in the world: for links in labels.
    static Vec3 LastPoint() { return lastPoint; }
    /// Would a touch there come so soon after a click that it still means what has gone since?
    static bool IsLeftOver(Vec2 pixel);
    /// Any widget that somebody listens to, before they hear of it: gives all buttons their sound.
    static Event<Widget*> clicked;

private:
    struct Finger {
        Ref<Widget>     pressed;
        Ref<ScrollView> nearest;  // of the lists that it touches
        Ref<ScrollView> view;     // that it moves when it moves
        Vec2            begin;
        Vec3            point;  // in the world, as of the last frame
        bool            scrolls = false, isOver = false;
    };
    struct Click {
        Ref<Widget> widget;
        Vec2        place;
        double      at       = -1;  // real time
        bool        isSecond = false;
    };
    /// Does a touch there come right after a click, or after others that did?
    static bool IsRepeated(Vec2 pixel);
    static void Begin(Finger& finger, const Touch& touch);
    static void Move(Finger& finger, const Touch& touch);
    static void End(Finger& finger, const Touch& touch);

    static std::map<int, Finger> fingers;
    static Vec3                  lastPoint;
    static Click                 last;
    static bool                  hasClicked;  ///< in this frame: the screen of a second button may be on its way out already
};

}  // namespace engine
