// Plays every sound of the game through a fixed set of sources. A kind that is switched off plays on silently.
#pragma once

#include "core/SceneComponent.h"
#include "engine/sound/Sound.h"

namespace bowling {

NAMED_ENUM(AudioType, Effect, Voice, IngameBGM, OutgameBGM)

class AudioManager final : public SceneComponent, public SceneSingleton<AudioManager> {
public:
    using Clip = std::shared_ptr<Sound>;
    /// A source and the clip last started on it, kept after the sound has ended.
    struct AudioSourceClip {
        Ref<Source> src;
        Clip        clip;
        float       volume = 1;  ///< last asked for, whatever the switch of its kind makes of it
    };

    static AudioManager* Instance();
    void                 Initialize();  ///< stops everything

    /// The source that plays it; none without a clip, or if all sources of the kind are busy.
    Source* PlayAudioClip(const Clip& clip, bool isLoop, AudioType type, float volume = 1, float pitch = 1);
    void    PlayAudioClip(const Clip& clip, AudioType type) { PlayAudioClip(clip, false, type); }
    void    PlayAudioClip(const Clip& clip, float volume, AudioType type) { PlayAudioClip(clip, false, type, volume); }
    void    PlayIngameBGMClip(const Clip& clip, bool isLoop) { PlayAudioClip(clip, isLoop, AudioType::IngameBGM); }
    void    PlayOutgameBGMClip(const Clip& clip, bool isLoop) { PlayAudioClip(clip, isLoop, AudioType::OutgameBGM); }

    void IngameBGMOnOff(bool isOn) { Switch(AudioType::IngameBGM, isOn); }
    void OutgameBGMOnOff(bool isOn) { Switch(AudioType::OutgameBGM, isOn); }
    void EffectOnOff(bool isOn) { Switch(AudioType::Effect, isOn); }
    void VoiceOnOff(bool isOn) { Switch(AudioType::Voice, isOn); }
    bool IsOnAudioType(AudioType type) const;

    // ---- by clip; music first, then effects, then voices
    AudioSourceClip* FindAudioSource(const Clip& clip);
    void             StopAudioClip(const Clip& clip);
    bool             IsPlaying(const Clip& clip);
    float            GetVolume(const Clip& clip);
    /// Until the next switch of its kind.
    void SetVolume(const Clip& clip, float volume);

    // ---- music; with a clip only that one
    void StopIngameBGM() { Stop(AudioType::IngameBGM); }
    void StopOutgameBGM() { Stop(AudioType::OutgameBGM); }
    void PauseIngameBGM(const Clip& clip = nullptr) { Pause(AudioType::IngameBGM, clip); }
    void PauseOutgameBGM(const Clip& clip = nullptr) { Pause(AudioType::OutgameBGM, clip); }
    void ResumeIngameBGM(const Clip& clip = nullptr) { Resume(AudioType::IngameBGM, clip); }
    void ResumeOutgameBGM(const Clip& clip = nullptr) { Resume(AudioType::OutgameBGM, clip); }

private:
    struct Pool {
        std::vector<AudioSourceClip> sources;
        float                        onOff = 1;
    };

    void  Wake() override;
    Pool& PoolOf(AudioType type) { return m_pools[std::min(static_cast<size_t>(type), m_pools.size() - 1)]; }
    void  Switch(AudioType type, bool isOn);
    void  Stop(AudioType type);
    void  Pause(AudioType type, const Clip& clip);
    void  Resume(AudioType type, const Clip& clip);

    std::array<Pool, 4> m_pools;  // in the order of AudioType
};

}  // namespace bowling
