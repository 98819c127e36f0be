#include "core/SceneComponent.h"
#include "engine/draw/Model.h"

namespace bowling {

/// Gives a model from a pack the game's own shader of that name.
class AssetBundleShaderBugfix final : public SceneComponent {
    void Start() override {
        if (assetRenderer && assetRenderer->material && !shaderName.empty()) assetRenderer->material->SetShader(shaderName);
    }

    Ref<Model>  assetRenderer;
    std::string shaderName;

    FIELDS(OPTIONAL(assetRenderer), shaderName)
};
COMPONENT(AssetBundleShaderBugfix, SceneComponent)

}  // namespace bowling
