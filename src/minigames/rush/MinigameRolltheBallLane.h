// One of the pieces that make the endless lane of the bowling rush.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class MinigameRolltheBallLane final : public SceneComponent {
public:
    static constexpr float END_POSITION       = 83,
                           NEXT_LANE_POSITION = -50;  ///< z at which it is behind the eye, and asks for the next

    /// Lays it there, empty.
    void Play(Vec3 LanePosition);
    int  layout = 0;  ///< what lies on it
    /// Puts a thing on it; the place counts from 1, in rows of six.
    void SetHurdle(Object* hurdle, int place);
    /// Towards the player.
    void Move(float way);
    /// Away with it, and with all that lies on it.
    void End();

    bool IsNextDue() const { return _position().z >= NEXT_LANE_POSITION; }
    Vec3 NextLanePosition() const { return goNextLanePosition->Position(); }
    /// Whole metres since it was laid.
    int Distance() const { return static_cast<int>((_position() - m_DistanceLanePos).Length()); }

    const std::vector<Ref<Object>>& Hurdles() const { return m_currentHurdleSet; }

private:
    Ref<Object>              goHurdlePosition, goNextLanePosition;
    Vec3                     m_DistanceLanePos{0, 0, -82.2f};
    std::vector<Ref<Object>> m_currentHurdleSet;

    FIELDS(goHurdlePosition, goNextLanePosition)
};

}  // namespace bowling
