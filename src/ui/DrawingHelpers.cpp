// Small adjustments to what is drawn, set up in templates alone.
#include "core/SceneComponent.h"
#include "engine/draw/Model.h"
#include "engine/draw/Particles.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

/// Particles that lie between the widgets by depth wherever they stand, also outside of all panels.
class UIParticle final : public Particles {
    bool HangsInScene() const override { return false; }
};
COMPONENT(UIParticle, Particles)

/// Has a model drawn before or after others.
class RenderQueueChanger final : public SceneComponent {
    void Wake() override { ChangeRenderQueue(); }
    void ChangeRenderQueue() {
        if (Model* model = Owner()->Get<Model>()) model->OwnMaterial().queue = renderQueue;
    }

    int renderQueue = 3000;
    FIELDS(renderQueue)
    OPERATIONS(ChangeRenderQueue)
};
COMPONENT(RenderQueueChanger, Component)

/// Gives a picture its second texture. Pictures have room for one: the mask.
class UITextureSubTexture final : public SceneComponent {
    void Start() override {
        Picture* picture = Owner()->Get<Picture>();
        if (picture && subTexture && propertyName == "_Alpha") picture->mask = subTexture;
    }

    std::string              propertyName = "_Alpha";
    std::shared_ptr<Texture> subTexture;
    FIELDS(propertyName, subTexture)
};
COMPONENT(UITextureSubTexture, Component)

}  // namespace bowling
