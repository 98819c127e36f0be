// The commentator of a match.
#pragma once

#include "core/AudioManager.h"

#include <deque>

namespace bowling {

class BowlingPlayer;

/// Watches the game, the ball and the rack, and says something about them. It changes nothing.
class BowlingCaster final : public SceneComponent {
public:
    NAMED_ENUM(VoicePriority, PlayOnlyNoVoice = -2, PriorityLow, PriorityNormal, PriorityHigh, PlayNow)

    using Clip = AudioManager::Clip;
    struct VoiceInfo {
        VoicePriority     priority      = VoicePriority::PriorityNormal;
        int               hoorayPercent = 0;  ///< how often a cheer goes before it
        std::vector<Clip> audioClips;         ///< one of them is said
        FIELDS(priority, hoorayPercent, audioClips)
    };
    struct VoiceVolume {
        float             volume = 1;
        std::vector<Clip> audioClips;
        FIELDS(volume, audioClips)
    };

    void PlayVoice(const VoiceInfo& voice);
    void PlayIngameItem();
    void StopAudio();
    bool IsPlayingAudio() const;
};

}  // namespace bowling
