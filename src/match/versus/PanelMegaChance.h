// The server multiplies the stakes of a match.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// Tells the server when the player has seen by how much.
class PanelMegaChance final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    Ref<ClipPlayer> animMegaChance;
    Ref<Label>      labelBonusRate;
    bool            m_isPlaying = false;

    FIELDS(animMegaChance, labelBonusRate)
};

/// Makes the sounds of its animation, which calls it.
class PanelMegaChanceAnimation final : public SceneComponent {
    void ChanceAnimationStart();
    void ChanceAnimationEnd();
    void OnDisabled() override;

    AudioManager::Clip audioChanceAction, audioEndAction;

    FIELDS(audioChanceAction, audioEndAction)
    OPERATIONS(ChanceAnimationStart, ChanceAnimationEnd)
};

}  // namespace bowling
