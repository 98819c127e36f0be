// Lists and strips that are moved by the finger.
#pragma once

#include "engine/widgets/Panel.h"

namespace engine {

class ScrollBar;

NAMED_ENUM(Axis, Horizontal, Vertical, Both)

/// A clipped panel that moves with its content. How far it has been moved is its own local position: paging right makes x
/// negative, scrolling down makes y positive. Without a clip of its own it shows the rectangle of the widget it stands in.
///     <box size="580 500"> <scrollView name="list"> <column name="rows" gap="8"> ... </column> </scrollView> </box>
class ScrollView : public Panel {
public:
    Axis axis = Axis::Vertical;
    Vec2 contentPivot{0, 1};     ///< where content stands that is smaller than the view, as a fraction: top left
    bool canDrag = true;
    Ref<ScrollBar> horizontalBar, verticalBar;

    /// Any finger that moves the view; raised when it takes over from what was pressed.
    Event<> dragStarted, dragFinished;

    void MoveBy(Vec3 distance);
    void MoveTo(Vec3 localPosition);
    /// Back to where the content fills the view, now or by spring. False if it was there.
    bool Restrict(bool instant = true);
    /// To the beginning of the content.
    void ResetPosition();
    /// Around all active widgets in it, in its own coordinates.
    Rect ContentBounds() const;

    void SpringTo(Vec3 localPosition, float strength = 8, Action<> end = {});
    void StopSpring() { isSpringing = false; }
    bool IsSpringing() const { return isSpringing; }
    /// In pixels a second; falls to exactly 0.
    Vec3 Momentum() const { return momentum; }
    void StopMomentum() { momentum = {}; }
    bool IsDragging() const { return isDragging; }

private:
    friend class Touches;
    void Wake() override;
    void Start() override;
    void LateStep() override;
    void OnDisabled() override;

    void BeginDrag();
    void Drag(Vec2 units);
    void EndDrag();
    void ShowInBars();
    void FollowBars();

    Vec3     momentum, springTarget;
    float    springStrength = 8;
    Action<> springEnd;
    bool     isSpringing = false, isDragging = false, isShowingBars = false;

    FIELDS(axis, contentPivot, canDrag, OPTIONAL(horizontalBar), OPTIONAL(verticalBar), dragStarted, dragFinished)
};

/// On an object with a touch area: which scroll view it moves. Without one named it is the nearest above; off means that
/// touches here scroll nothing.
class DragHandle final : public Component {
public:
    Ref<ScrollView> scrollView;

private:
    FIELDS(OPTIONAL(scrollView))
};

/// On the parent of pages or cards in a scroll view: after each drag the child nearest to the middle is brought there.
class CentreOnChild final : public Component {
public:
    void    Recentre();
    void    CentreOn(Object* child);
    Object* CentredChild() const { return centred; }

    /// Finished is raised in a later frame also when nothing had to move.
    Event<> started, finished;
    float   strength = 8;

private:
    void Start() override;
    void OnFinished() { finished(); }

    Ref<Object> centred;
    FIELDS(started, finished, strength)
};

}  // namespace engine
