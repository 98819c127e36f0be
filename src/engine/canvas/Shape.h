// The one shape of the look: a rounded rectangle with gradient, border, highlight, lip and shadow, told as data.
#pragma once

#include "engine/math/Maths.h"

#include <string_view>

namespace engine {

/// Colours and measures of one kind of box, from the theme:
///     <shape name="primary" face="yolk1 yolk2" radius="24" highlight="3 FFF3BF" lip="8 yolk3" shadow="14 16 .38"/>
/// `like="primary"` starts from another one. Lip and shadow hang below the box's own rectangle, a ring lies around it.
struct Shape {
    struct Line {
        float width = 0;
        Color color;
    };
    Color top, bottom;    ///< of the face
    float radius    = 0;  ///< at most half the height or width: large numbers make pills and discs
    float roundness = 0;  ///< radius="34%": as a part of the height instead
    Line  border;         ///< inside the rectangle
    Line  ring;           ///< outside of it
    Line  highlight;      ///< inside the upper edge
    Line  foot;           ///< inside the lower edge
    Line  lip;            ///< the dark side below the face
    float shadowDown = 0, shadowBlur = 0;
    Color shadow{0, 0, 0, 0};
    Color pressedTop, pressedBottom;  ///< the face of a pressed button
    int   number = 0;                 ///< tells shapes apart; set by the theme

    /// How far the face moves down when it is pressed: all of the lip but 2 pixels.
    float PressDepth() const { return lip.width > 2 ? lip.width - 2 : 0; }

    /// From the theme; none if it has no shape of that name. Shapes stay where they are until the theme is read again.
    static const Shape* Find(std::string_view name);
};

}  // namespace engine
