// The end of a jackpot game.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// The score counts up, then it rains flowers, and it closes by itself. The older layout shows chips in their place.
class PanelJackpotResult final : public UIPopupPanel {
    void    OnIn(bool isFirstCall) override;
    Routine Celebrate();
    void    SetResultUI(bool bIsFirst);
    void    ClosePopup();

    Ref<Label>         labelScore, labelChip, labelJackpotKingRewardCount;
    Ref<Object>        goChip, goParticleChip, goParticleFlower;
    AudioManager::Clip ResultAudioClip, ScoreAudioClip;

    FIELDS(labelScore, labelChip, labelJackpotKingRewardCount, goChip, OPTIONAL(goParticleChip), OPTIONAL(goParticleFlower),
           ResultAudioClip, ScoreAudioClip)
};

}  // namespace bowling
