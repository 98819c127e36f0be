// The way of one object in a throw that is watched.
#pragma once

#include "core/SceneComponent.h"
#include "protocol/PathRecords.h"

#include <deque>

namespace bowling {

/// Moves its object along the samples that arrive, on a curve through them and 1.2 seconds behind the first. Every ball
/// and every pin has one. It runs on the real clock: pausing the game does not stop the rival.
class BowlingNetworkObject final : public SceneComponent {
public:
    /// From here on the object follows what arrives, and nothing else.
    void View();
    /// It belongs to a throw of this client; what still arrives is ignored.
    void Control();
    void ClearNetworkObjListInfo() { m_listTransformInfos.clear(); }

    // ---- samples, by physics step or by seconds; the first one moves the object at once
    void SetTransform(int index, Vec3 position, Quat rotation);
    void SetNewTransform(float time, Vec3 position, Quat rotation) { Queue({time, position, rotation}); }
    /// With the time in the clips of the obstacles (negative: they stand still) and what the ball set off.
    void SetTrickShotTransform(float time, Vec3 position, Quat rotation, float ani_time, const CCollisionObstacle& obstacle) {
        Queue({time, position, rotation, false, ani_time, obstacle});
    }

    /// Is there more to play? It takes three samples to begin; the last one is where the object comes to rest.
    bool IsLeftBuffer() const { return IsActive() && m_listTransformInfos.size() > (m_lastTransformInfo ? 1u : 2u); }
    bool IsControl() const { return m_isControl; }
    /// As far as the rival has told.
    Vec3 Goal() const { return m_listTransformInfos.empty() ? _position() : m_listTransformInfos.back().position; }
    /// Of a ball or pin, whether it is watched or moves by itself.
    static Vec3 VelocityOf(const Object& object);

private:
    struct TransformInfo {
        float              time = 0;
        Vec3               position;
        Quat               rotation;
        bool               isStopAndGo = false;  // after a gap: the object waits and then jumps here
        float              AnimTime    = -1;
        CCollisionObstacle Obstacle{-1, 0, 0};
    };

    void Step() override;
    void Queue(TransformInfo sample);
    void Place(Vec3 position, Quat rotation);
    Vec3 AboveGround(Vec3 position) const;
    Vec3 Velocity() const;
    void PlayEvent(TransformInfo& sample);

    float viewSyncTime      = 0;      // by so much less it runs behind
    bool  isBottomCheck     = false;  // a curve must not lead a ball through the lane
    float bottomCheckRadius = 0.23f;

    std::deque<TransformInfo>    m_listTransformInfos;  // oldest first
    std::optional<TransformInfo> m_lastTransformInfo;   // the one before them
    int64_t                      m_viewStartTime = 0;   // in microseconds: a float is too coarse after a long evening
    float                        m_startTime     = 0;   // of the first sample, on the rival's clock
    bool                         m_isControl     = false;

    FIELDS(viewSyncTime, isBottomCheck, bottomCheckRadius)
};

}  // namespace bowling
