// The visible ball.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

/// Sits on each model of a ball and spins it while the ball rolls.
class BowlingBallAsset final : public SceneComponent {
public:
    /// A new model of that design; the default ball for designs that are not there.
    static Object* Make(const std::string& assetBundleId, Object* parent);

    void Roll() { m_rotateSpeed = 1, m_isRoll = true; }
    void Stop() { m_isRoll = false; }
    void SetRollSpeed(float speed) { m_rotateSpeed = speed; }
    bool IsRoll() const { return m_isRoll; }

private:
    void OnEnabled() override { m_lastPosition = _position(); }
    void LateStep() override;

    float defaultRotateSpeed           = 360;   // degrees a second at the release
    float m_rotateSpeedVariable        = 1.2f;  // by so much faster each second
    float m_BowlingRushBallRotateSpeed = 50;    // degrees a frame
    float m_rotateSpeed                = 1;
    bool  m_isRoll                     = false;
    Vec3  m_lastPosition;

    FIELDS(defaultRotateSpeed, m_rotateSpeedVariable, m_BowlingRushBallRotateSpeed)
};

}  // namespace bowling
