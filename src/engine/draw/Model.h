#pragma once

#include "engine/draw/Drawn.h"
#include "engine/draw/Material.h"

namespace engine {

/// A mesh in the scene.
class Model final : public Drawn {
public:
    std::shared_ptr<Mesh>     mesh;
    std::shared_ptr<Material> material;      ///< shared with all who name it
    float                     shadow   = 0;  ///< how dark the floor at y = 0 is below it
    float                     mirrored = 0;  ///< how bright the floor mirrors it
    float                     reach    = 0;  ///< a radius that keeps it in sight, for what shaders bend

    /// From now on the model has a material of its own.
    Material& OwnMaterial();

private:
    void Show(Sight& sight) override;

    bool hasOwn = false;

    FIELDS(mesh, material, shadow, mirrored, reach)
};

}  // namespace engine
