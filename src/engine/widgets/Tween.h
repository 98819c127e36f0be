// Moves an object from one pose to another.
#pragma once

#include "engine/objects/Object.h"

namespace engine {

/// `knob->Need<Tween>()->MoveTo(rest, 0.5f)`, or from pose to pose as a template says. Poses are local ones.
class Tween final : public Component {
public:
    /// From where the object is.
    void MoveTo(Vec3 localPosition, float seconds);
    /// To the place of another object, wherever that stands in the tree.
    void FlyTo(const Object& target, float seconds);
    /// From the beginning, as set below.
    void Play();
    void Stop() { isPlaying = false; }
    bool IsPlaying() const { return isPlaying; }

    Vec3    from, to;
    Vec3    fromScale{1, 1, 1}, toScale{1, 1, 1};
    Vec3    fromEuler, toEuler;
    float   duration = 1, delay = 0;
    bool    plays = false;  ///< by itself, whenever it is enabled
    Event<> end;

private:
    void OnEnabled() override;
    void OnDisabled() override { isPlaying = false; }
    void Step() override;

    float played    = 0;
    bool  isPlaying = false;
    FIELDS(from, to, fromScale, toScale, fromEuler, toEuler, duration, delay, plays, end)
};

}  // namespace engine
