// Opens the first challenge of a new player; stays until it is touched.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelSingleTutorialIntro final : public UIPopupPanel {
public:
    void Play();

private:
    AudioManager::Clip openAudioClip;
    Ref<Label>         m_LBStageDesc;
    FIELDS(openAudioClip, m_LBStageDesc)
};

}  // namespace bowling
