// The sounds of a throw.
#pragma once

#include "core/AudioManager.h"

namespace bowling {

class BowlingBall;

/// Sits on the ball and plays what its contacts sound like: the roll, the gutter, obstacles, and the pins by how many lie
/// ahead and how fast the ball comes.
class BowlingBallAudio final : public SceneComponent {
public:
    using Clip = AudioManager::Clip;
    struct PinAudioClip {
        Clip  audioClip;
        int   minPinCount = 0, maxPinCount = 0;
        float minSpeed = 0, maxSpeed = 1000;
        bool  isGoodAudio = false;  ///< followed by a cheer, if chance has it
        FIELDS(audioClip, minPinCount, maxPinCount, minSpeed, maxSpeed, isGoodAudio)
    };

    void PlayBowlingRushBallAudio();
    /// By its kind. In the bowling rush only the ball knows what it has hit: most things there have no triggers.
    void PlayHurdleAudio(const Collider& part);

private:
    void Step() override;
    void PhysicsStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    void Play(const Clip& clip, float volume) const;
    void Play(const Clip& clip) const { Play(clip, fVolume); }
    void PauseRoll(bool isPaused);
    void UpdateRushRoll();
    void PlayRushRoll();
    void PlayPinAudio();
    void PinFallAudio();
    void PlayNewHurdleAudio(const Collider& trigger);

    Clip ballAudioClip, BowlingRushBallAudioClip, BowlingRushBallThrowAudioClip, dropAudioClip, ballAmbienceAudioClip;
    Clip gutterAudioClip, noPinAudioClip;
    Clip hurdleJumpAudioClip, hurdleTriangleAudioClip, hurdleCylinderAudioClip, hurdleHammerAudioClip, hurdleMetalDoorAudioClip,
        hurdleJump2AudioClip, hurdleDiamodAudioClip, hurdleHitRockAudioClip;
    std::vector<PinAudioClip> pinAudioClips;
    std::vector<Clip>         pinGoodAudioClips, hurdleBowlingRushPinAudioClip;
    float                     goodAudioPercent = 1, fVolume = 1;
    Ref<BowlingBall>          bowlingBall;

    Vec3        m_lastVelocity;                       // before the present step of the physics, which may hold the blow already
    bool        m_PinFallAudio              = false;  // on the lane before the pins
    bool        m_isPaused                  = false;
    bool        m_wasHeard                  = false;  // the roll, before the pause
    float       m_bowlingRushRollspeedRatio = 0;
    Ref<Source> m_BowlingRushAudio;

    FIELDS(ballAudioClip, BowlingRushBallAudioClip, BowlingRushBallThrowAudioClip, dropAudioClip, ballAmbienceAudioClip,
           gutterAudioClip, noPinAudioClip, hurdleJumpAudioClip, hurdleTriangleAudioClip, hurdleCylinderAudioClip,
           hurdleHammerAudioClip, hurdleMetalDoorAudioClip, hurdleJump2AudioClip, hurdleDiamodAudioClip, hurdleHitRockAudioClip,
           pinAudioClips, pinGoodAudioClips, hurdleBowlingRushPinAudioClip, goodAudioPercent, fVolume, bowlingBall)
};

/// One sound for collisions that are hard enough.
class CollisionAudio final : public SceneComponent {
    void OnCollisionEnter(Collider& other, Vec3 point, Vec3 relativeVelocity) override;

    AudioManager::Clip audioClip;
    float              audioPlayMinimumForce = 10;
    std::string        checktag;  // empty: whatever hits it

    FIELDS(audioClip, audioPlayMinimumForce, checktag)
};

/// One sound when the ball passes.
class TriggerAudioObject final : public SceneComponent {
    void OnEnabled() override;
    void OnTriggerEnter(Collider& other) override;

    AudioManager::Clip m_AudioClip;

    FIELDS(m_AudioClip)
};

}  // namespace bowling
