/*
 * Handles the marked parts of a set through its root: it calls OnPlay on the classic obstacles
 * when the set wakes, finds places for a question box, and makes its mesh colliders solid or
 * passable.
 */
#include "modes/obstacles/HurdleSet.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "modes/obstacles/HurdleBase.h"
#include "simulation/BowlingDefine.h"

namespace bowling {

COMPONENT(HurdleSet, Component)
COMPONENT(HurdleAsset, Component)
COMPONENT(HurdleJump, Component)
COMPONENT(QuestionBoxPosition, Component)

void HurdleSet::Wake() {
    for (HurdleBase* hurdle : Owner()->GetAllBelow<HurdleBase>(Among::All)) hurdle->OnPlay();
}

/// Looked up when they are asked for: sets are moved to their place after they have been made.
Vec3 HurdleSet::GetQuestionBoxPosition() const {
    const auto places = Owner()->GetAllBelow<QuestionBoxPosition>(Among::All);
    return places.empty() ? BowlingDefine::default_questionbox_position : Random::Pick(std::span(places))->_position();
}
bool HurdleSet::IsQuestionBoxPosition() const { return Owner()->GetBelow<QuestionBoxPosition>(Among::All) != nullptr; }

void HurdleSet::MeshColliderIsTriggerSetting(bool isTrigger) {
    for (MeshCollider* collider : Owner()->GetAllBelow<MeshCollider>(Among::All)) {
        // Convex and kind change together in both directions, so a later call with the other value
        // undoes this one completely. Colliders of other shapes keep their kind.
        collider->convex = isTrigger;
        collider->kind   = isTrigger ? ColliderKind::Trigger : ColliderKind::Solid;
    }
}

}  // namespace bowling
