// The thrower's ball, from the hand to the end of its part of the throw.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Modes.h"

namespace bowling {

class BowlingBallAsset;
class NewHurdleBase;

/// Hangs under the arm until it is released, then rolls by the rules of mechanics until the stop rule calls it processed.
class BowlingBall final : public SceneComponent {
public:
    enum class BallSizeEventTypes { None, SizeChange, SizeResetStart, SizeReset, MAX };

    // ---- one throw
    /// Makes it ready for the next one; with `pause` it stays where it is.
    void Reset(bool pause);
    void StartBall(Vec3 force, Vec3 torque);
    /// From the tilt of the device; positive is to the right of the screen.
    void AddTiltForce(float force);
    void PauseStop();
    void PauseStart();

    /// Each once a throw, though it may begin to roll again after a pause. A ball that is watched only rolls.
    Event<> rolls, ended;

    bool IsStart() const { return m_isStart; }
    bool IsRoll() const { return m_isRoll; }
    bool IsProcessed() const { return m_isProcessed; }
    bool IsInProcess() const { return m_isStart && !m_isProcessed; }
    bool IsGutter() const { return m_isGutter; }
    /// Does the gutter count for the result?
    bool  IsResultGutter() const { return m_isGutter && !m_bIsNoGutterItem; }
    bool  IsNoGutterItem() const { return m_bIsNoGutterItem; }
    bool  IsCollisionPin() const { return m_isCollisionPin; }
    bool  IsJump() const { return m_isJump; }
    bool  IsCollisionHurdle() const { return m_isCollisionHurdle; }
    bool  IsCollisionRePlay() const { return m_isCollisionRePlay; }
    float CurrentMassScale() const { return m_currentMassScale; }
    float Speed() const;  ///< down the lane
    float Radius() const { return m_BallRadius; }

    bool isStartFallPin = false;  ///< some pin was down already when it was released
    bool IsBallControll = false;  ///< obstacles of the new kind act on it

    // ---- its look
    /// A model of that design, switched off; the player object shows it.
    Object* AddBallAsset(const std::string& assetBundleId);
    void    RemoveBallAsset(Object* go);
    void    SetVisible(bool visible);
    /// Without it the ball falls through everything; triggers still notice it.
    void SetCollider(bool visible);

    // ---- size, weight and items
    void ChangeSize(float size);
    void ChangeMass(float massScale);
    void SetDefaultMass(float mass);
    void SizeUp(float size);
    void MassUp(float massScale) { ChangeMass(massScale); }
    void OnNoGutterItem() { m_bIsNoGutterItem = true; }
    void OnSplitBall() { SplitBall(); }
    /// The two halves, made of that design and kept out of sight until the ball splits.
    void SetSplitBall(const std::string& assetBundleId);
    void SplitBall();
    void DestroySubBall();

    void Jump() { m_isJump = true; }
    void JumpEnd() { m_isJump = false; }

    // ---- what obstacles do to it; the first two also for a throw that is watched
    void SwitchEvent(NewHurdleBase* hurdlebase, float value, float time);
    void BallSizeEvent(NewHurdleBase* hurdlebase, float size, float time);
    void SendTrickShotEvent(bool isForced, int id, float effectvalue, float anitime);
    void AddForce(float force);  ///< along its way
    void AddForceFromForceDirection(float force, Vec3 forceDirection);

    // ---- the bowling rush
    /// Its air and weight are its own: they hold until the rush is left.
    void BeginRush();
    void LeaveRush();
    /// So long it rolls through everything; a pause does not count.
    void PassThrough(float seconds) { m_passTime = seconds; }
    void Replay() { m_isCollisionHurdle = m_isCollisionRePlay = false; }
    void ChangeBallRotationSpeed(float fSpeed);
    void PlayBowlingRushBallAudio();

private:
    /// What obstacles have done to it in this throw. Numbers below 0 stand for "nothing".
    struct HurdleEffects {
        bool   m_isInMagneticArea = false, m_isInFanArea = false;  // one push an entry
        bool   m_ScreenBlockEffect = false, m_isTiltReverse = false, m_isEarthQuake = false;
        bool   m_Dynamite = false, m_isActivateSpringTrap = false, m_isInToadTongue = false;
        double m_DynamiteStartTime = 0, m_springTrapStartTime = 0, m_toadTongueStartTime = 0;
        Vec3   m_toadTongueStartPosition, m_toadTongueEndPosition;
        float  m_fStainedOil = -1, m_fOnMayonnaiseHole = -1;  // factors on the tilt
        float  m_fFrozen = -1, m_fBanana = -1;                // one kick to a random side
    };
    struct SizeEvent {
        BallSizeEventTypes m_BallSizeEventStep = BallSizeEventTypes::None;
        float              m_CurrBallSize = 0, m_DestBallSize = 0, m_OriBallSize = 0;
        float              m_BallChangeSpeed = 0, m_BallSizeEventTime = 0;
        double             m_BallSizeEventStartTime = 0;
    };

    void Wake() override;
    void Step() override;
    void PhysicsStep() override;
    void OnCollisionEnter(Collider& other, Vec3 point, Vec3 relativeVelocity) override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

    void Roll();
    void Processed();

    std::vector<BowlingBallAsset*> Assets() const;  // those that are shown
    void                           SetPhysicMaterial(Object* go) const;

    // ---- BowlingBallRush.cpp
    void    StartRush();
    void    StepRush();
    void    TiltRush(float force);
    void    HitRush(const Collider& other, Vec3 point);
    void    TouchRush(const Collider& trigger);
    void    Bounce(const Collider& wedge, Vec3 point);
    void    StopAtHurdle(const Collider& wall, Vec3 point);
    Routine EndRush();

    // ---- BowlingBallEffects.cpp
    void    EnterNewHurdle(Collider& trigger);
    void    ExitNewHurdle(Collider& trigger);
    void    HitDynamite(NewHurdleBase& hurdle, const Collider& trigger);
    void    Sink();
    void    WatchHole(const Collider& trigger);
    void    UpdateEffects();
    void    UpdateSize();
    float   ModifyTilt(float force);
    Routine EndEffect(CommonDefine::eNewHurdleEffectType type, float seconds);

    float       fSplitAngle = 10;  // of each half, from straight down the lane
    std::string m_design;
    Ref<Object> m_tfSubBallRoot, ballAssetRoot, m_ObjMainBall, m_ObjSubBall1, m_ObjSubBall2;

    float  m_BallRadius = 0.23f, m_resetMass = 1, m_currentMassScale = 1;
    Vec3   m_resetPosition, m_resetScale{1, 1, 1}, m_vtOldVelocity, m_vtOldAngularVelocity;
    Quat   m_resetRotation;
    bool   m_isStart = false, m_isRoll = false, m_isProcessed = false, m_isGutter = false, m_isJump = false;
    bool   m_bIsNoGutterItem = false, m_isSplitBall = false, m_isCollisionPin = false;
    bool   m_isCollisionHurdle = false, m_isCollisionRePlay = false;  // the rush: stopped, or paused
    bool   m_hasToldRoll = false, m_hasToldEnd = false;
    double m_stillSince = -1;
    float  m_passTime   = 0;

    HurdleEffects m_effects;
    SizeEvent     m_size;

    FIELDS(fSplitAngle, OPTIONAL(m_tfSubBallRoot), ballAssetRoot, OPTIONAL(m_ObjSubBall1), OPTIONAL(m_ObjSubBall2))
    OPERATIONS(Jump, JumpEnd)
};

}  // namespace bowling
