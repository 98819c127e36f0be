// What halls may have besides lanes: moving pictures, an audience, music.
#pragma once

#include "core/AudioManager.h"

namespace bowling {

/// On a model: its picture wanders sideways.
class BowlingStageADOffset final : public SceneComponent {
    void OnEnabled() override { offsetTime = 0; }
    void Step() override;

    float scroll = 0.1f, offsetTime = 0;

    FIELDS(scroll)
};

class BowlingAudienceObject final : public SceneComponent {
public:
    enum class State { Idle, Intro };

    void On() { ObjAudienceObject->SetActive(true); }
    void Off() { ObjAudienceObject->SetActive(false); }
    void PlayIdle() { Play("Idle"); }
    void PlayIntro() { Play("Idle_Intro"); }
    void Stop();

private:
    void Play(std::string_view clip);

    Ref<Object>                  ObjAudienceObject;
    std::vector<Ref<ClipPlayer>> ObjectAnim;

    FIELDS(ObjAudienceObject, OPTIONAL(ObjectAnim))
    OPERATIONS(On, Off, PlayIdle, PlayIntro, Stop)
};

/// Music that begins with its scene, and may end with it.
class BGAPlayer final : public SceneComponent {
    void Start() override;
    void OnDestroyed() override;

    AudioType              m_AudioType = AudioType::OutgameBGM;
    std::shared_ptr<Sound> bgaAudioClip;
    bool                   isLoop = false, isStopWheneSceneOut = false;

    FIELDS(m_AudioType, bgaAudioClip, isLoop, isStopWheneSceneOut)
};

}  // namespace bowling
