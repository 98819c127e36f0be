// The arm that swings the ball with the finger, lets it go and steers it with the tilt of the device.
#pragma once

#include "core/AudioManager.h"

namespace engine {
class Camera;
}

namespace bowling {

class BowlingBall;

/// Active for the player whose turn it is, from Control to Stop.
class BowlingBallController final : public SceneComponent {
public:
    enum class State { None, Ready, Catch, Throw };

    /// Seconds between two pushes by the tilt; the server may send others for each kind of match.
    inline static float tileUpdateDelayNormal = 0.1f, tileUpdateDelayTrickShot = 0.1f, tileUpdateDelayPin100 = 0.1f,
                        tileUpdateDelayJackpotking = 0.1f;

    void Control(bool isTiltReverse);
    void Stop();
    /// Tilting works the other way round for the rest of the turn.
    void TiltReverse() { m_isTiltReverse = true; }
    /// Takes over how the ball of that id is thrown and steered.
    void SetMyBallId(int ballID);

    Ref<BowlingBall>   m_bowlingBall;
    static Ref<Camera> gameCamera();
    State              CurrentState() const { return m_state; }

private:
    void        Wake() override;
    void        PhysicsStep() override;
    void        Step() override;
    void        StartCatch();
    void        UpdateCatch();
    Vec3        WayPastFront(float height) const;
    void        StopCatch() { m_state = State::Ready; }
    bool        IsHeld() const;
    void        Throw();
    Vec3        GetForce() const;
    void        UpdateTilt();
    static bool IsUITouch();
    void        ResetPose();
    Routine     WarnOfTime();
    void        StopTicking();

    float              maxBackAngle = -80, maxFrontAngle = 15;
    float              minX = 0.5f, maxX = -0.5f;
    float              stepBack = 0, stoop = 0;  // of the thrower, with a ball that is pulled back
    float              rotateSpeed     = 1000;   // degrees for a finger that crosses the whole screen
    float              forceRatio      = 0.1f;   // how much of a sideways swipe the throw takes on
    float              tileUpdateDelay = 0.1f, tiltPower = 10;
    AudioManager::Clip controlTimeWarningAudioClip, controlTimeTickingWarningAudioClip;

    State  m_state  = State::None;
    int    m_finger = -1;  // that holds the ball
    Vec3   m_touchStartPos;
    float  m_touchStartObjectPosX = 0, m_touchStartRotation = 0;
    float  m_currentRotateX = 0, m_lastRotateX = 0;  // where the last swing forward began; the angle of the frame before
    float  m_startTilt          = 0;
    double m_nextTiltUpdateTime = 0;
    float  m_throwPowerMin = 750, m_throwPowerMax = 1000, m_throwUp = 0;
    float  m_tiltPowerBonusLeft = 1, m_tiltPowerBonusRight = 1;
    bool   m_isTiltReverse = false, m_bIsTimeTicking = false;
    Vec3   m_resetPosition;
    Quat   m_resetRotation;

    FIELDS(m_bowlingBall, maxBackAngle, maxFrontAngle, minX, maxX, stepBack, stoop, rotateSpeed, forceRatio, tileUpdateDelay,
           tiltPower, controlTimeWarningAudioClip, controlTimeTickingWarningAudioClip)
};

}  // namespace bowling
