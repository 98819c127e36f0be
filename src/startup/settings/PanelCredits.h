// Who made the game.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Particles;
class Sound;
}  // namespace engine

namespace bowling {

/// Sparks fly where a finger touches it.
class PanelCredits final : public UIPopupPanel {
    void OnUpdate() override;

    Ref<Particles>         touchParticle;
    std::shared_ptr<Sound> touchAudioClip;
    FIELDS(touchParticle, touchAudioClip)
};

}  // namespace bowling
