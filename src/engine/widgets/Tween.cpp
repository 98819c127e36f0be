/*
 * Moves its owner from one local pose to another. Play resets the time, each Step adds the frame's
 * and sets an eased pose, and the last one raises `end`. MoveTo and FlyTo begin at the present
 * position.
 */
#include "engine/widgets/Tween.h"

#include "engine/loop/Time.h"

namespace engine {

COMPONENT(Tween, Component)

void Tween::OnEnabled() {
    if (plays) Play();
}
void Tween::Play() {
    played    = 0;
    isPlaying = true;
}

void Tween::Step() {
    if (!isPlaying) return;
    played += Time::Delta();
    // During the delay this is 0 and holds the first pose; without a duration it jumps to 1 after
    // it.
    const float share = duration > 0 ? Clamp01((played - delay) / duration) : played >= delay;
    const float t     = share * share * (3 - 2 * share);
    Owner()->SetLocalPosition(Lerp(from, to, t));
    Owner()->SetLocalScale(Lerp(fromScale, toScale, t));
    Owner()->SetLocalEuler(Lerp(fromEuler, toEuler, t));
    if (share < 1) return;
    // Cleared before `end`, so that a listener can start the next move.
    isPlaying = false;
    end();
}

void Tween::MoveTo(Vec3 localPosition, float seconds) {
    from      = Owner()->LocalPosition();
    to        = localPosition;
    fromScale = toScale = Owner()->LocalScale();
    fromEuler = toEuler = Owner()->LocalEuler();
    duration            = seconds;
    Play();
}

void Tween::FlyTo(const Object& target, float seconds) {
    const Object* parent = Owner()->Parent();
    MoveTo(parent ? parent->ToLocal(target.Position()) : target.Position(), seconds);
}

}  // namespace engine
