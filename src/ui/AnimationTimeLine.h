// Clips that follow one another: by a time that somebody else counts, all at once, or in a row.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Plays the clip of the stretch in which the time lies, and its usual clip in between.
class AnimationTimeLine final : public SceneComponent {
public:
    /// Name of the clip, start and end of its stretch.
    using AnimationDelegate = Action<const std::string&, float, float>;

    void AddAnimationEvent(std::string animationName, float startTime, float endTime) {
        m_vAnimationEvents.push_back({std::move(animationName), startTime, endTime});
    }
    void SetAnimationStartDelegate(const AnimationDelegate& started) { animationStartDelegate = started; }
    void SetAnimationEndDelegate(const AnimationDelegate& ended) { animationEndDelegate = ended; }
    /// A stretch begins again when the time is put back into it.
    void UpdateTime(float currentTime);

    void PauseAnimationTimeLine() { m_isPause = true, PauseAnimation(); }
    void ResumeAnimationTimeLine() { m_isPause = false, ResumeAnimation(); }
    void PauseAnimation() { SetSpeed(0); }
    void ResumeAnimation() { SetSpeed(1); }
    void PlayAnimation(std::string_view name);

private:
    struct AnimationEvent {
        std::string animaionName;
        float       fStartTime = 0, fEndTime = 0;
    };

    ClipPlayer* Player();
    void        SetSpeed(float speed);

    Ref<ClipPlayer>               animationObject;
    std::string                   defaultAnimationName;
    float                         blendTime = 0.2f;
    AnimationDelegate             animationStartDelegate, animationEndDelegate;
    std::vector<AnimationEvent>   m_vAnimationEvents;
    std::optional<AnimationEvent> m_currentAnimationEvent;
    bool                          m_isPause = false;

    FIELDS(OPTIONAL(animationObject), defaultAnimationName, blendTime)
};

/// Plays the usual clips of several players together.
class AnimationObject final : public SceneComponent {
public:
    void PlayAnimation();
    bool IsPlaying() const;
    /// Without a list it takes all players on the object and below.
    void InitAnimation();

private:
    void Step() override;

    bool                         deactiveWhenAnimationEnd = false, m_isInitAnimation = false;
    std::vector<Ref<ClipPlayer>> animationObjects;

    FIELDS(deactiveWhenAnimationEnd, OPTIONAL(animationObjects))
    OPERATIONS(PlayAnimation)
};

/// Plays clips one after another.
class AnimationQueue final : public SceneComponent {
public:
    void Play();

private:
    void OnEnabled() override;

    Ref<ClipPlayer>          animationObject;
    std::vector<std::string> animations;
    bool                     PlayAutomatically = true;

    FIELDS(OPTIONAL(animationObject), animations, PlayAutomatically)
    OPERATIONS(Play)
};

}  // namespace bowling
