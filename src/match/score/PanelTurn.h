// Whose frame begins, and which.
#pragma once

#include "core/AudioManager.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Texture;
}  // namespace engine

namespace bowling {

class PanelTurn final : public UIPopupPanel {
public:
    // `isLastTurn` matters only for my own turn, while `name` and `uid` are used only for the
    // rival's.
    void Play(int frame, bool isMine, bool isLastTurn, const std::string& name, const std::string& uid,
              const std::shared_ptr<Texture>& profileTexture);

private:
    void OnUpdate() override;
    // Comes 1.4 seconds after Play has announced my last turn.
    void WaitAndPlay() { goParticleFire->SetActive(false); }

    // Play leaves exactly one of the first three active; the fire burns along with the last turn.
    Ref<Object>             myTurnObject, rivalTurnObject, lastTurnObject, goParticleFire;
    // They all get the same text.
    std::vector<Ref<Label>> labelFrame;
    Ref<Label>              labelRivalName;
    Ref<Picture>            myProfile, rivalProfile;
    AudioManager::Clip      myTurnAudioClip;
    // Seconds from the call of Play to the sound.
    float                   myTurnAudioDelay    = 0;
    float                   m_turnAudioPlayTime = 0;  // in game time; 0 for never

    FIELDS(myTurnObject, rivalTurnObject, lastTurnObject, goParticleFire, labelFrame, labelRivalName, myProfile, rivalProfile,
           myTurnAudioClip, myTurnAudioDelay)
};

}  // namespace bowling
