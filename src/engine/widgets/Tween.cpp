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
    const float share = duration > 0 ? Clamp01((played - delay) / duration) : played >= delay;
    const float t     = share * share * (3 - 2 * share);
    Owner()->SetLocalPosition(Lerp(from, to, t));
    Owner()->SetLocalScale(Lerp(fromScale, toScale, t));
    Owner()->SetLocalEuler(Lerp(fromEuler, toEuler, t));
    if (share < 1) return;
    isPlaying = false;
    end();
}

Tween* Tween::MoveTo(Object* object, Vec3 localPosition, float duration, Action<> end) {
    auto* tween      = object->Need<Tween>();
    tween->from      = object->LocalPosition();
    tween->to        = localPosition;
    tween->fromScale = tween->toScale = object->LocalScale();
    tween->fromEuler = tween->toEuler = object->LocalEuler();
    tween->duration  = duration;
    tween->end       = end;
    tween->Play();
    return tween;
}

}  // namespace engine
