// The line of light that follows the finger over the alley.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Camera;
class Trail;
}  // namespace engine

namespace bowling {

/// Leads the trail on its object under the finger, one unit before the camera.
class DragLineRenderer final : public SceneComponent {
public:
    void StartDrag();
    void StopDrag();
    void UpdateDrag();

private:
    void Step() override;

    Ref<Camera> gameCamera;  // that of the alley unless set
    Ref<Trail>  m_trailRenderer;
    bool        m_isDraging = false;
    int         m_finger    = -1;

    FIELDS(OPTIONAL(gameCamera))
};

}  // namespace bowling
