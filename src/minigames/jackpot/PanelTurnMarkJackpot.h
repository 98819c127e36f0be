#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

/// Opens the frames after the first, until the ball rolls.
class PanelTurnMarkJackpot final : public UIPopupPanel {
public:
    void Play(int frame, const std::shared_ptr<Texture>& profileTexture);

private:
    void PlayTurnAudio() { AudioManager::Instance()->PlayAudioClip(myTurnAudioClip, AudioType::Effect); }

    Ref<Picture>       myProfile;
    Ref<Label>         labelFrame;
    AudioManager::Clip myTurnAudioClip;
    float              myTurnAudioDelay = 0;

    FIELDS(myProfile, labelFrame, myTurnAudioClip, myTurnAudioDelay)
};

}  // namespace bowling
