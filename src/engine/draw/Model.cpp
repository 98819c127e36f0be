/*
 * Shows a mesh with its material, and gives the model a copy of a shared material before it is
 * changed.
 */
#include "engine/draw/Model.h"

namespace engine {

COMPONENT(Model, Component)

Material& Model::OwnMaterial() {
    // The exchange lets only the first call copy; later ones return the same material.
    if (!std::exchange(hasOwn, true)) material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    return *material;
}

void Model::Show(Sight& sight) {
    if (mesh && material) sight.Add(*mesh, *material, *Owner(), {shadow, mirrored, reach});
}

}  // namespace engine
