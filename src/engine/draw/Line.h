#pragma once

#include "engine/draw/Drawn.h"

namespace engine {

/// A soft line of the same width near and far: light lines, and edges that would look frayed.
class Line final : public Drawn {
public:
    Vec3  from, to;
    float width = 3;  ///< in design pixels
    Color color;
    bool  glow = false;  ///< only adds light

private:
    void Show(Sight& sight) override;

    FIELDS(from, to, width, color, glow)
};

}  // namespace engine
