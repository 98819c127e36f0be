/*
 * Looks up engine components on the owning object at each call; it stands apart because the header
 * only declares their types.
 */
#include "core/SceneComponent.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace bowling {

Body*       SceneComponent::_rigidbody() const { return Owner()->Get<Body>(); }
Collider*   SceneComponent::_collider() const { return Owner()->Get<Collider>(); }
ClipPlayer* SceneComponent::_animation() const { return Owner()->Get<ClipPlayer>(); }

}  // namespace bowling
