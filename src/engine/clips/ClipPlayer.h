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

    float Length() const { return clip ? clip->length : 0; }

private:
    friend class ClipPlayer;
    bool     playing = false, back = false, fresh = false;  // fresh: calls at its first moment are still due
    uint64_t frame  = 0;                                    // in which it was started
    uint64_t order  = 0;                                    // later ones write over earlier ones
    float    weight = 1, fade = 0;                          // fades in over the others by so much a second
};

/// Clips run in game time, after Step and before LateStep. Unknown names are no error: nothing happens. Stopping leaves
/// the pose. A clip that is cut off because its object is switched off takes its last one: a coin on its way would hang in
/// the air the next time. Asked for while the object is off, a clip starts when that is switched on.
class ClipPlayer final : public Component {
public:
    std::string defaultClip;  ///< the first one unless set
    bool        autoPlay = false;

    // ---- the list, in its order; what is found in it is good for the length of a call
    void       Add(std::string name, std::shared_ptr<const Clip> clip);  ///< in place of one of that name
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
    /// The clip that runs, the one that was started last if there are several; else none.
    const ClipState* Running() const;

    /// Takes the pose of that moment without playing.
    void Sample(std::string_view name, float time);
    /// Puts back what the clips have changed, unless others have changed it since.
    void Restore();

private:
    void OnEnabled() override;
    void OnDisabled() override;

    const ClipState* Last() const;  ///< as Running, also when it is switched off

    /// What tracks change: a field, or a part of an object's pose. Those of several clips that change the same share it.
    struct Place {
        Ref<Object>          object;
        std::string          set;
        Ref<Component>       component;
        const Field*         field = nullptr;
        std::array<float, 4> found{}, written{};  // as others have put it, and as clips have left it
        bool                 isWritten = false;

        std::array<float, 4> Now() const;
        void                 Put(const std::array<float, 4>& value);
        void                 Write(std::array<float, 4> value, int given, float weight);
    };
    struct Targets {
        std::shared_ptr<const Clip>         clip;
        std::vector<std::shared_ptr<Place>> tracks;  // found when they are first needed
    };

    struct Due {
        Ref<ClipPlayer>             player;
        std::shared_ptr<const Clip> clip;
        const Clip::Call*           call;
    };

    static void                          Turn();
    static std::vector<Ref<ClipPlayer>>& Busy();  // those that play
    void                                 Start(ClipState& state, bool back, float fade = 0);
    void                                 Advance(std::vector<Due>& due);
    void                                 AdvanceOne(ClipState& state, std::vector<Due>& due);
    void                                 Pose(std::shared_ptr<const Clip> clip, float time, float weight);
    std::shared_ptr<Place>               Find(const Clip::Track& track);

    std::vector<ClipState>                states;
    std::vector<std::string>              waiting;
    std::vector<std::shared_ptr<Targets>> targets;
    std::vector<std::shared_ptr<Place>>   places;

    FIELDS(defaultClip, autoPlay, states)
};

}  // namespace engine
