// Keeps what a camera shows inside screens of any shape.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Camera;
}

namespace bowling {

/// The edge that stays where it is on tall screens; the WIDTH_BASE ones keep the width of the design on wide screens too.
NAMED_ENUM(CameraOption, UP, DOWN, LEFT, RIGHT, CENTER, WIDTH_BASE_CENTER, WIDTH_BASE_UP)

class CameraResolution final : public SceneComponent {
public:
    void        UpdateCamera();
    static void UpdateAllCamera();

private:
    void Wake() override;

    CameraOption cameraOption = CameraOption::CENTER;
    float        m_default    = 0;  // of the camera in the design: half its height, or its field of view
    Vec3         m_shift;           // by how much the last fit has moved it

    FIELDS(cameraOption)
};

/// The screen's height by its width, as a share of the design's 960 by 640.
float Tallness();

}  // namespace bowling
