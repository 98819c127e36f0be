// Follows the finger and keeps the present straight stroke of a swipe.
#pragma once

#include "core/SceneComponent.h"

#include <list>

namespace bowling {

/// A stroke begins anew where the finger rests or turns sharply, so that a throw goes where the hand went last.
class DragHelper final : public SceneComponent, public SceneSingleton<DragHelper> {
public:
    static DragHelper* Instance();

    bool  IsDraging() const { return m_isDrag; }
    bool  IsDragStarted() const { return m_isDragStarted; }
    bool  IsDraged() const { return m_isDraged; }
    Vec3  CurrentDragVector() const { return m_currentDragVector; }  ///< in pixels
    float CurrentDragTime() const { return m_currentDragTime; }
    Vec3  LastDragVector() const { return m_lastDragVector; }
    float LastDragTime() const { return m_lastDragTime; }

    // ---- as shares of the screen
    Vec3 CurrentDragVector01() const;
    Vec3 LastDragVector01() const;
    Vec3 CurrentDragVector02() const;  ///< what the last accepted position added
    Vec3 lLastDragVector() const;      ///< from the first to the last position kept

private:
    void Wake() override { Register(this); }
    void Step() override;
    void StartDrag();
    void StopDrag();
    Vec3 Way() const;

    float dragAngle         = 45;    // a turn by more begins a new stroke
    float minUpdateDistance = 30;    // in pixels; shorter movements count as rest
    float minUpdateTime     = 0.1f;  // so long a rest begins a new stroke

    std::list<Vec3> m_lDragPositions;
    double          m_dragStartTime = 0, m_lastUpdateTime = 0;
    float           m_lastDragTime = 0, m_currentDragTime = 0;
    int             m_finger = -1;
    bool            m_isDrag = false, m_isDragStarted = false, m_isDraged = false;
    Vec3            m_lastDragVector, m_currentDragVector, m_beforeDragVector;

    FIELDS(dragAngle, minUpdateDistance, minUpdateTime)
};

}  // namespace bowling
