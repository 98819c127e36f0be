// Moves an object from one pose to another.
#pragma once

#include "engine/objects/Object.h"

namespace engine {

/// Runs when it is enabled or told to play. From and to are local poses; a missing scale is left alone.
class Tween final : public Component {
public:
    Vec3     from, to;                            ///< local positions
    Vec3     fromScale{1, 1, 1}, toScale{1, 1, 1};
    Vec3     fromEuler, toEuler;
    float    duration = 1, delay = 0;
    Event<>  end;

    void Play();
    void Stop() { isPlaying = false; }
    bool IsPlaying() const { return isPlaying; }

    /// From where it is to that place in its parent.
    static Tween* MoveTo(Object* object, Vec3 localPosition, float duration, Action<> end = {});

private:
    void OnEnabled() override;
    void Step() override;

    float played    = 0;
    bool  isPlaying = false, plays = true;
    FIELDS(from, to, fromScale, toScale, fromEuler, toEuler, duration, delay, end, plays)
};

}  // namespace engine
