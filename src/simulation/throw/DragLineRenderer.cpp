#include "simulation/throw/DragLineRenderer.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Trail.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(DragLineRenderer, Component)

void DragLineRenderer::StartDrag() {
    m_isDraging = true;
    m_finger    = InputHelper::Finger();
    if (!gameCamera) gameCamera = Prefabs().GameCamera();
    if (!m_trailRenderer) m_trailRenderer = Owner()->Get<Trail>();
    UpdateDrag();
    if (!m_trailRenderer) return;
    m_trailRenderer->Clear();  // the line begins here, not where the last one ended
    m_trailRenderer->isGrowing = true;
    if (gameCamera)
        m_trailRenderer->within = gameCamera->Owner();  // it lies on the screen, also while the camera follows the ball
}

/// The arm swings back and takes the object along: that is no line of the finger's.
void DragLineRenderer::StopDrag() {
    m_isDraging = false;
    if (m_trailRenderer) m_trailRenderer->isGrowing = false;
}

void DragLineRenderer::UpdateDrag() {
    if (gameCamera) SetPosition(gameCamera->ToWorld(InputHelper::TouchPos().XY(), 1));
}

void DragLineRenderer::Step() {
    if (m_isDraging && !InputHelper::IsHeldBy(m_finger)) StopDrag();
    if (m_isDraging)
        UpdateDrag();
    else if (InputHelper::IsPressed())
        StartDrag();
}

}  // namespace bowling
