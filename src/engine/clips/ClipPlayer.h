// Plays clips on its object and what is below.
#pragma once

#include "engine/clips/Clip.h"
#include "engine/objects/Object.h"

namespace engine {

/// One clip of a player, under the player's own name for it.
struct ClipState {
    std::string                 name;
    std::shared_ptr<const Clip> clip;
    float                       time  = 0;
    float                       speed = 1;  ///< 0 pauses, below 0 runs backwards
    WrapMode                    wrap  = WrapMode::Once;

    bool  IsPlaying() const { return playing; }
    float Length() const { return clip ? clip->length : 0; }

private:
    friend class ClipPlayer;
    bool  playing = false;
    bool  fresh   = false;             // calls at its very first moment are still due
    float weight = 1, weightGoal = 1;  // below 1 while one clip fades into another
    float fade = 0;                    // change of the weight in a second
};

/// Clips run in game time, after Step and before LateStep. Unknown names are no error: nothing happens. Stopping leaves
/// the pose. Asked for while the object is inactive, a clip starts as soon as that is active.
class ClipPlayer final : public Component {
public:
    std::string defaultClip;  ///< the first one unless set
    bool        autoPlay = false;

    // ---- the list, in its order; what is found in it is good for the length of a call
    void       Add(std::string name, std::shared_ptr<const Clip> clip);
    void       Remove(std::string_view name);
    int        Count() const { return static_cast<int>(states.size()); }
    ClipState* At(int index);  ///< none if there is none, as below
    ClipState* Find(std::string_view name);
    float      Length(std::string_view name) const;  ///< 0 if there is none

    // ---- playing
    void Play();
    void Play(std::string_view name);      ///< from the start, in place of all others
    void PlayBack(std::string_view name);  ///< from the end to the start
    void Queue(std::string_view name);     ///< after what runs and waits now
    void CrossFade(std::string_view name, float seconds = 0.3f);
    void Stop();
    void Stop(std::string_view name);
    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;
    /// The clip that was started last and still runs.
    const ClipState* Running() const;

    /// Takes the pose of that moment without playing.
    void Sample(std::string_view name, float time);

private:
    friend class ClipTurn;
    void OnEnabled() override;
    void OnDisabled() override;

    std::vector<ClipState> states;

    FIELDS(defaultClip, autoPlay, states)
};

}  // namespace engine
