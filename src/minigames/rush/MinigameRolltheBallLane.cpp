/*
 * Lays a piece of lane, puts things on it in a grid, slides it along z and clears it once it
 * reaches END_POSITION.
 */
#include "minigames/rush/MinigameRolltheBallLane.h"

namespace bowling {

COMPONENT(MinigameRolltheBallLane, Component)

void MinigameRolltheBallLane::Play(Vec3 LanePosition) {
    SetPosition(LanePosition);
    m_DistanceLanePos = LanePosition;
    SetActive(true);
}

void MinigameRolltheBallLane::SetHurdle(Object* hurdle, int place) {
    // Place 8 gives column 1 and row 1, so x is 0.6 and z is -1.5.
    const int column = (place - 1) % 6, row = (place - 1) / 6;
    hurdle->SetParent(goHurdlePosition);
    hurdle->SetLocalPosition({1 - 0.4f * static_cast<float>(column), 0, -1.5f * static_cast<float>(row)});
    hurdle->SetActive(true);
    m_currentHurdleSet.push_back(hurdle);
}

void MinigameRolltheBallLane::Move(float way) {
    SetPosition(_position() + Vec3(0, 0, way));
    if (_position().z >= END_POSITION) End();
}

void MinigameRolltheBallLane::End() {
    for (const Ref<Object>& hurdle : m_currentHurdleSet)
        if (hurdle && hurdle->Parent() == goHurdlePosition.Get()) hurdle->SetActive(false);
    m_currentHurdleSet.clear();
    SetActive(false);
}

}  // namespace bowling
