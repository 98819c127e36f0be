// The endless lane of the bowling rush, and what has been reached on it.
#pragma once

#include "core/SceneComponent.h"
#include "minigames/rush/RushCourse.h"
#include "minigames/rush/RushSpeed.h"

namespace bowling {

class MinigameRolltheBallLane;
class MultiParticlSystem;

/// The ball stays where it is. Three pieces of lane slide towards it, one after the other, laid out as the tables say.
class MinigameRolltheBallLaneController final : public SceneComponent {
public:
    using VoidDelegate = Action<>;

    /// Begins a run, and says what to do when the ball has come to rest, when it crashes, when an arrow drives it, and when it
    /// starts.
    void Set(const VoidDelegate& stopDelegate, const VoidDelegate& stopUiDelegate, const VoidDelegate& hurdleSpeedUpDelegate,
             const VoidDelegate& ballStartDelegate);

    // ---- what the ball reports
    void BallStart();
    void SpeedUp();
    void StopUI() { m_stopUIDelegate(); }
    void OnEnd() { m_bEnd = true; }
    void Stop();

    // ---- what lies on the lane reports
    void AddChips();
    void AddPins(Vec3 vPos);

    bool  bEnd() const { return m_bEnd; }  ///< it has crashed: nothing is collected any more
    int   GetDistance() const { return m_distance + m_increaseDistance; }
    int   GetDistanceScore() const { return RushScore::OfDistance(GetDistance()); }
    int   GetChips() const { return m_getChips; }
    int   GetPins() const { return m_getPins; }  ///< in points
    float GetMoveSpeedRatio() const { return m_speed.Now() / m_speed.Limit(); }
    float GetBallSoundRatio() const { return 0.8f * m_speed.Ratio(); }
    float MoveSpeed() const { return m_moveSpeedControl * RushSpeed::Unit; }  ///< units a second

    const RushSpeed&                                 Speed() const { return m_speed; }
    const std::vector<Ref<MinigameRolltheBallLane>>& Lanes() const { return Lane; }
    int                                              LayoutAt(float z) const;  ///< 0 where there is no lane

    Ref<MultiParticlSystem> CollisionEffect, CollisionEndEffect;

private:
    void PhysicsStep() override;
    void Step() override;

    void CreateHurdle();
    void LoadHurdle(int hurdleId, int length);
    void SetHurdle();
    void NextLane();
    void SetMoveSpeed();

    struct Pool {
        std::vector<Ref<Object>> things;
        size_t                   next = 0;
    };

    std::vector<Ref<MinigameRolltheBallLane>> Lane;
    Ref<Object>                               SpeedEffect;
    Ref<MultiParticlSystem>                   PinEffect;

    std::map<int, Pool> m_dicHurdleObject;
    size_t              m_currentLaneIndex = 0;
    RushCourse          m_course;

    RushSpeed m_speed;
    float     m_moveSpeedControl = 1;  // of the lane; after a crash it lags behind
    int       m_distance = 0, m_increaseDistance = 0, m_getChips = 0, m_getPins = 0;
    bool      m_bEnd = false;

    VoidDelegate m_stopDelegate, m_stopUIDelegate, m_hurdleSpeedUpDelegate, m_ballStartDelegate;

    FIELDS(Lane, SpeedEffect, PinEffect, CollisionEffect, CollisionEndEffect)
};

}  // namespace bowling
