#include "simulation/throw/BowlingBallController.h"

#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/widgets/Screen.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/throw/DragHelper.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(BowlingBallController, Component)

Ref<Camera> BowlingBallController::gameCamera() { return Prefabs().GameCamera(); }

void BowlingBallController::Wake() {
    m_resetPosition = _position();
    m_resetRotation = _rotation();
    DragHelper::Instance();  // it has to follow the finger from the first touch on
}

void BowlingBallController::ResetPose() {
    SetPosition(m_resetPosition);
    SetRotation(m_resetRotation);
}

// ---- the turn ------------------------------------------------------------------------------------------------------

void BowlingBallController::Control(bool isTiltReverse) {
    const GameRules& rules = GameManager::Instance()->Rules();
    if (m_bowlingBall) m_bowlingBall->isStartFallPin = false;
    switch (rules.tuning) {
        case LaneTuning::TrickShot: tileUpdateDelay = tileUpdateDelayTrickShot; break;
        case LaneTuning::JackpotKing: tileUpdateDelay = tileUpdateDelayJackpotking; break;
        case LaneTuning::HundredPins: tileUpdateDelay = tileUpdateDelayPin100; break;
        default: tileUpdateDelay = tileUpdateDelayNormal;
    }
    ResetPose();
    m_isTiltReverse = isTiltReverse;
    m_state         = State::Ready;
    if (rules.hurriesThrower) Run(WarnOfTime());
}

void BowlingBallController::StopTicking() {
    if (std::exchange(m_bIsTimeTicking, false)) AudioManager::Instance()->StopAudioClip(controlTimeTickingWarningAudioClip);
}
void BowlingBallController::Stop() {
    StopTicking();
    ResetPose();
    m_state = State::None;
    if (m_bowlingBall) m_bowlingBall->Reset(false);
    m_isTiltReverse = false;
    StopAll();
}

Routine BowlingBallController::WarnOfTime() {
    co_await Seconds(BowlingGameSystem::Instance()->TurnWarningTime());
    if (!GameManager::Instance()->IsRolltheBall()) {
        AudioManager::Instance()->PlayAudioClip(controlTimeWarningAudioClip, AudioType::Voice);
        AudioManager::Instance()->PlayAudioClip(controlTimeTickingWarningAudioClip, true, AudioType::Effect);
    }
    m_bIsTimeTicking = true;
}

void BowlingBallController::Step() {
    if (m_state == State::Catch && !IsHeld()) StopCatch();
    if (m_state == State::Catch)
        UpdateCatch();
    else if (m_state == State::Ready && InputHelper::IsPressed())
        StartCatch();
}

/// With the physics, so that a throw takes the same course at any frame rate.
void BowlingBallController::PhysicsStep() {
    if (m_state == State::Throw) UpdateTilt();
}

// ---- the hand ------------------------------------------------------------------------------------------------------

/// The score sheet, which comes in over the ball, goes at a touch: the same finger may take the ball.
bool BowlingBallController::IsUITouch() {
    const uint32_t all = ~0u, sheets = 1u << LayerNumber("Sheet");
    return Screen::Hit(InputHelper::TouchPos().XY(), all & ~sheets).widget != nullptr;
}

/// By the finger that took it: from where another one is it would be thrown without a swing. And only as long as no screen has
/// come up over the lane, or the way to its buttons would throw it.
bool BowlingBallController::IsHeld() const { return InputHelper::IsHeldBy(m_finger) && UIPopupPanelManager::CurrentLevel() == 0; }

void BowlingBallController::StartCatch() {
    if (!m_bowlingBall || m_bowlingBall->IsStart() || m_bowlingBall->IsProcessed() || IsUITouch()) return;
    m_finger               = InputHelper::Finger();
    m_touchStartPos        = InputHelper::TouchPos01();
    m_touchStartObjectPosX = _position().x;
    m_touchStartRotation   = Owner()->Euler().x;
    if (m_touchStartRotation > maxFrontAngle + 0.01f)
        m_touchStartRotation -= 360;
    else if (m_touchStartRotation < maxBackAngle - 0.01f)
        m_touchStartRotation += 360;
    m_currentRotateX = m_lastRotateX = m_touchStartRotation;  // nothing is left of the swing before
    m_state                          = State::Catch;
}

/// A hand that moves the ball to the side drifts up a little: thrown like that it would lie in the gutter at once.
static bool GoesUp(Vec3 stroke) { return stroke.y > 0 && 2 * stroke.y >= std::fabs(stroke.x); }

/// Of the stroke, what the finger has done since it brought the arm to the front. The frame that sees it comes later, on a slow
/// machine much later: the ball would be taken along to the side, now more, now less.
Vec3 BowlingBallController::WayPastFront(float height) const {
    const Vec3  stroke = DragHelper::Instance()->CurrentDragVector01();
    const float past   = height - (maxFrontAngle - m_touchStartRotation) / rotateSpeed;
    return stroke * Clamp01(past / stroke.y);
}

void BowlingBallController::UpdateCatch() {
    const Vec3  way   = InputHelper::TouchPos01() - m_touchStartPos;
    const float angle = std::clamp(m_touchStartRotation + way.y * rotateSpeed, maxBackAngle, maxFrontAngle);
    if (angle < m_currentRotateX || angle < m_lastRotateX) m_currentRotateX = angle;
    m_lastRotateX = angle;
    Owner()->SetEuler({angle, 0, 0});

    // Without the item that he has just taken the ball would roll for nothing.
    const bool  isReady  = !OVNetwork::Instance()->IsItemAwaited();
    const bool  isThrown = isReady && angle >= maxFrontAngle && GoesUp(DragHelper::Instance()->CurrentDragVector());
    const float side     = way.x - (isThrown ? WayPastFront(way.y).x : 0);
    Vec3        position = _position();
    position.x           = std::clamp(m_touchStartObjectPosX + (maxX - minX) * side, std::min(minX, maxX), std::max(minX, maxX));
    // From behind, a circle alone would lift the ball towards the pins: the thrower steps back with it and bends down.
    position.y = m_resetPosition.y - stoop * (1 - std::cos(std::min(angle, 0.f) * DegToRad));
    position.z = m_resetPosition.z + stepBack * Clamp01(angle / maxBackAngle);
    SetPosition(position);
    if (isThrown) Throw();
}

void BowlingBallController::Throw() {
    if (m_state != State::Catch || DragHelper::Instance()->CurrentDragTime() <= 0) return;
    m_bowlingBall->StartBall(GetForce(), {-1000, 0, 0});
    m_startTilt          = InputHelper::tilt().x;
    m_nextTiltUpdateTime = 0;
    m_state              = State::Throw;
    StopAll();
    StopTicking();  // he was in time
}

Vec3 BowlingBallController::GetForce() const {
    const Vec3  drag  = DragHelper::Instance()->CurrentDragVector();
    const float swing = (m_currentRotateX - maxFrontAngle) / (maxBackAngle - maxFrontAngle);
    Vec3        way   = Vec3(-forceRatio * drag.x, 0, -drag.y).Normalized();
    way.y             = swing * m_throwUp;
    return way * (m_throwPowerMin + swing * (m_throwPowerMax - m_throwPowerMin)) * m_bowlingBall->CurrentMassScale();
}

// ---- the hook ------------------------------------------------------------------------------------------------------

void BowlingBallController::UpdateTilt() {
    const double now  = TimeHelper::time();
    const float  step = TimeHelper::fixedDeltaTime();
    if (m_nextTiltUpdateTime <= 0)
        m_nextTiltUpdateTime = now - step + tileUpdateDelay;  // this is the first step after the release
    if (!m_bowlingBall || !m_bowlingBall->IsInProcess() || !m_bowlingBall->IsRoll()) return;
    if (now < m_nextTiltUpdateTime - step / 2) return;  // rounding must not put it off

    const bool  isRush = GameManager::Instance()->IsRolltheBall();
    const float tilt   = std::clamp(2 * (InputHelper::tilt().x - (isRush ? 0 : m_startTilt)), -1.f, 1.f);
    float       force  = tiltPower * tilt * std::fabs(tilt);
    force *= force < 0 ? m_tiltPowerBonusLeft : m_tiltPowerBonusRight;
    m_bowlingBall->AddTiltForce(m_isTiltReverse ? -force : force);
    m_nextTiltUpdateTime += tileUpdateDelay;
    if (m_nextTiltUpdateTime < now)
        m_nextTiltUpdateTime = now + tileUpdateDelay;  // a ball that began to roll late catches up nothing
}

void BowlingBallController::SetMyBallId(int ballID) {
    const auto info = EquipmentInfoManager::Instance()->GetBallInfo(ballID);
    if (!info) return;
    m_throwPowerMin       = info->throwPowerMin;
    m_throwPowerMax       = info->throwPowerMax;
    m_tiltPowerBonusLeft  = info->tiltPowerLeft;
    m_tiltPowerBonusRight = info->tiltPowerRight;
    m_throwUp             = info->throwHeight;
    if (auto* ball = Owner()->GetBelow<BowlingBall>(Among::All)) ball->SetDefaultMass(info->ballMass);
}

}  // namespace bowling
