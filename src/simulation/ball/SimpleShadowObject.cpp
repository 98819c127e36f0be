/*
 * Casts a ray from its owner each step, puts a separate shadow object where it meets the lane, and
 * lowers the alpha with the distance. Wake has to find the model first, or Step does nothing.
 */
#include "simulation/ball/SimpleShadowObject.h"

#include "core/GameManager.h"
#include "core/define/Lane.h"
#include "engine/draw/Model.h"
#include "engine/physics/Physics.h"

namespace bowling {

COMPONENT(SimpleShadowObject, Component)

void SimpleShadowObject::Wake() {
    if (!shadowObject) return;
    m_renderer = shadowObject->GetBelow<Model>(Among::All);
    if (m_renderer && !GameManager::Instance()->IsRolltheBall()) m_shadowColor = m_renderer->OwnMaterial().color;
}

void SimpleShadowObject::OnEnabled() {
    if (shadowObject) shadowObject->SetActive(true);
}
void SimpleShadowObject::OnDisabled() {
    if (shadowObject) shadowObject->SetActive(false);
}

void SimpleShadowObject::Step() {
    if (!shadowObject || !m_renderer) return;
    const Physics::Hit ground = Physics::Ray(_position(), checkdirection, far);
    // Stays 0 unless the ray meets the lane beyond near, so the shadow vanishes over anything
    // else.
    m_shadowColor.a           = 0;
    if (ground && ground.collider->Tag() == CommonDefine::tag_bottom && ground.distance > near) {
        // With far at 5, ground at a distance of 2 gives 1 - 0.4 = 0.6.
        m_shadowColor.a = 1 - ground.distance / far;
        shadowObject->SetPosition(ground.point + offsetPosition);
    }
    m_renderer->OwnMaterial().color = m_shadowColor;
}

void SimpleShadowObject::LateStep() {
    if (shadowObject) shadowObject->SetRotation(Quat::Look({0, 1, 0}, {0, 0, 1}));
}

}  // namespace bowling
