/*
 * Each Step compares the finger with the last kept position and either adds to the stroke, ends
 * it, or cuts it by StopDrag and StartDrag in one go. The current vector runs from the first to
 * the last kept position, while the last vector and time are frozen when a stroke ends. The
 * started and ended flags are cleared at the top of Step, so they hold from one Step to the next,
 * and after a cut both are set.
 */
#include "simulation/throw/DragHelper.h"

#include "core/TimeHelper.h"
#include "simulation/throw/InputHelper.h"

namespace bowling {

COMPONENT(DragHelper, Component)

DragHelper* DragHelper::Instance() {
    if (!Existing()) Register(FindFirst<DragHelper>());
    if (!Existing()) Register(Object::Create("_DragHelper")->Add<DragHelper>());
    return Existing();
}

void DragHelper::StartDrag() {
    m_lDragPositions = {InputHelper::TouchPos()};
    m_finger         = InputHelper::Finger();
    m_dragStartTime = m_lastUpdateTime = TimeHelper::time();
    m_currentDragVector = m_beforeDragVector = {};
    m_currentDragTime                        = 0;
    m_isDrag = m_isDragStarted = true;
}

void DragHelper::StopDrag() {
    m_isDrag            = false;
    m_isDraged          = true;
    m_lastDragVector    = Way();
    m_lastDragTime      = TimeHelper::DurationTime(m_dragStartTime);
    m_currentDragVector = {};
}

Vec3 DragHelper::Way() const { return m_lDragPositions.empty() ? Vec3() : m_lDragPositions.back() - m_lDragPositions.front(); }

void DragHelper::Step() {
    m_isDragStarted = m_isDraged = false;
    const bool isHeld            = m_isDrag && InputHelper::IsHeldBy(m_finger);
    if (m_isDrag && !isHeld) StopDrag();
    if (!isHeld) {
        if (InputHelper::IsPressed()) StartDrag();
        return;
    }

    // Reading back() needs a kept position: StartDrag stores one before it sets m_isDrag, and a
    // held finger requires m_isDrag.
    const Vec3 position = InputHelper::TouchPos(), last = m_lDragPositions.back(), segment = position - last;
    // The distance counts from the last kept position, so slow movement adds up: three frames of
    // 12 pixels make 36 and pass the limit of 30.
    if (segment.Length() < minUpdateDistance) {
        if (TimeHelper::DurationTime(m_lastUpdateTime) > minUpdateTime) StopDrag(), StartDrag();
        return;
    }
    // A turn needs two kept positions to compare, so the second one is accepted in whatever
    // direction it lies.
    if (m_lDragPositions.size() > 1 && Angle(last - *std::prev(m_lDragPositions.end(), 2), segment) > dragAngle) {
        StopDrag();
        StartDrag();
        return;
    }
    m_lDragPositions.push_back(position);
    m_lastUpdateTime    = TimeHelper::time();
    m_beforeDragVector  = m_currentDragVector;
    m_currentDragVector = Way();
    m_currentDragTime   = TimeHelper::DurationTime(m_dragStartTime);
}

Vec3 DragHelper::CurrentDragVector01() const { return InputHelper::ToScreen01(m_currentDragVector); }
Vec3 DragHelper::LastDragVector01() const { return InputHelper::ToScreen01(m_lastDragVector); }
Vec3 DragHelper::CurrentDragVector02() const { return InputHelper::ToScreen01(m_currentDragVector - m_beforeDragVector); }
Vec3 DragHelper::lLastDragVector() const { return InputHelper::ToScreen01(Way()); }

}  // namespace bowling
