// Opens a game alone: what is played and what is to be reached.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelSingleIntro final : public UIPopupPanel {
public:
    void Play();

private:
    AudioManager::Clip openAudioClip;
    Ref<Label>         m_LBStage, m_LBStageDesc;
    FIELDS(openAudioClip, m_LBStage, m_LBStageDesc)
};

}  // namespace bowling
