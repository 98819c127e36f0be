#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Opens a jackpot game. It is seen on its way out.
class PanelJackpotIntro final : public UIPopupPanel {
public:
    void Play() {
        SetActive(true);
        AudioManager::Instance()->PlayAudioClip(openAudioClip, AudioType::Effect);
        Out();
    }

private:
    AudioManager::Clip openAudioClip;
    FIELDS(openAudioClip)
};

}  // namespace bowling
