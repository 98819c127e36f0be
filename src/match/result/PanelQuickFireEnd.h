// Time's up: closes a quick-fire match.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Goes by itself. The match waits for its clip before it shows the result.
class PanelQuickFireEnd final : public UIPopupPanel {
    void OnIn(bool) override { AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect); }

    AudioManager::Clip openAudioClip;
    FIELDS(openAudioClip)
};

}  // namespace bowling
