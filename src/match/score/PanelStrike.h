// The banner of a strike; a larger one for each in a row.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelStrike final : public UIPopupPanel {
public:
    void Play(int strikeComboCount);

private:
    std::vector<Ref<Object>>        strikeTexts;
    std::vector<AudioManager::Clip> strikeAudioClips, bravoAudioClips;

    FIELDS(strikeTexts, strikeAudioClips, bravoAudioClips)
};

}  // namespace bowling
