/*
 * Three components that drive a ClipPlayer. AnimationTimeLine has no clock: its caller passes the
 * time to UpdateTime, which remembers the running stretch, tells the delegates and fades between
 * clips. AnimationObject starts a group of players together and can switch itself off afterwards,
 * while AnimationQueue starts one clip and lines up the rest behind it.
 */
#include "ui/AnimationTimeLine.h"

#include "engine/clips/ClipPlayer.h"

namespace bowling {

COMPONENT(AnimationTimeLine, Component)
COMPONENT(AnimationObject, Component)
COMPONENT(AnimationQueue, Component)

// ---- by time

ClipPlayer* AnimationTimeLine::Player() {
    if (!animationObject) animationObject = _animation();
    return animationObject;
}

void AnimationTimeLine::PlayAnimation(std::string_view name) {
    // An empty name changes nothing, so without a default clip the last one is left as it is.
    if (ClipPlayer* player = name.empty() ? nullptr : Player()) player->CrossFade(name, blendTime);
}

void AnimationTimeLine::SetSpeed(float speed) {
    // Between two stretches there is no current event, and the usual clip keeps its speed.
    ClipPlayer* player = m_currentAnimationEvent ? Player() : nullptr;
    ClipState*  state  = player ? player->Find(m_currentAnimationEvent->animaionName) : nullptr;
    if (state) state->speed = speed;
}

void AnimationTimeLine::UpdateTime(float time) {
    if (m_isPause) return;
    if (m_currentAnimationEvent) {
        if (time < m_currentAnimationEvent->fEndTime) return;
        // Copied and cleared before the delegate runs, which may then call back into this object.
        const AnimationEvent ended = *std::exchange(m_currentAnimationEvent, {});
        animationEndDelegate(ended.animaionName, ended.fStartTime, ended.fEndTime);
        PlayAnimation(defaultAnimationName);
    }
    // The end is not part of a stretch. With 0 to 2 and 2 to 4, time 2 ends the first and starts
    // the second in the same call. Where stretches overlap, the one added first wins.
    const auto next = std::find_if(m_vAnimationEvents.begin(), m_vAnimationEvents.end(), [&](const AnimationEvent& event) {
        return event.fStartTime <= time && time < event.fEndTime;
    });
    if (next == m_vAnimationEvents.end()) return;
    // A copy, because the delegate may add events and so move the vector.
    const AnimationEvent started = *next;
    m_currentAnimationEvent      = started;
    animationStartDelegate(started.animaionName, started.fStartTime, started.fEndTime);
    PlayAnimation(started.animaionName);
}

// ---- together

void AnimationObject::InitAnimation() {
    // Searches once at most, and not at all if a list was set.
    if (std::exchange(m_isInitAnimation, true) || !animationObjects.empty()) return;
    for (ClipPlayer* player : Owner()->GetAllBelow<ClipPlayer>()) animationObjects.push_back(player);
}

void AnimationObject::PlayAnimation() {
    InitAnimation();
    if (animationObjects.empty()) return;
    // Needed for a repeat, since Step may have switched the object off.
    SetActive(true);
    for (const Ref<ClipPlayer>& player : animationObjects) {
        if (!player) continue;
        player->Stop();
        player->Play();
    }
}

bool AnimationObject::IsPlaying() const {
    return std::any_of(animationObjects.begin(), animationObjects.end(),
                       [](const auto& player) { return player && player->IsPlaying(); });
}

void AnimationObject::Step() {
    if (deactiveWhenAnimationEnd && !animationObjects.empty() && !IsPlaying()) SetActive(false);
}

// ---- in a row

void AnimationQueue::Play() {
    if (!animationObject) animationObject = _animation();
    if (!animationObject || animations.empty()) return;
    animationObject->Play(animations.front());
    for (size_t i = 1; i < animations.size(); ++i) animationObject->Queue(animations[i]);
}

void AnimationQueue::OnEnabled() {
    if (PlayAutomatically) Play();
}

}  // namespace bowling
