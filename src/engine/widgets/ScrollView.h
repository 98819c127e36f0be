// Lists and strips that are moved by the finger.
#pragma once

#include "engine/widgets/Panel.h"

namespace engine {

class ScrollBar;

NAMED_ENUM(Axis, Horizontal, Vertical, Both)

/// A clipped panel that moves with its content. How far it has been moved is its own local position: paging right makes x
/// negative, scrolling down makes y positive. Without a clip of its own it shows the rectangle of the widget it stands in.
///     <box size="580 500"> <scrollView name="list"> <column anchor="top" fill="width" gap="8"> ... </column> </scrollView>
///     </box>
class ScrollView : public Panel {
public:
    Axis           axis = Axis::Vertical;
    Vec2           contentPivot{0, 1};  ///< where the content begins, as a fraction: top left
    bool           canDrag = true;
    Ref<ScrollBar> horizontalBar, verticalBar;

    /// Started when a finger takes over from what it pressed; finished when it lets go, also if it only stopped the view.
    Event<> dragStarted, dragFinished;

    void MoveBy(Vec3 distance);
    /// Ends a spring to elsewhere. A flick goes on from there, unless StopMomentum ends it.
    void MoveTo(Vec3 localPosition) {
        isSpringing = false;
        MoveBy(localPosition - Owner()->LocalPosition());
    }
    /// Back to where the content fills the view, at once or by spring. False if it is there.
    bool Restrict(bool instant = true);
    /// To the beginning of the content.
    void ResetPosition();
    /// Around all active widgets in it, in its own coordinates.
    Rect ContentBounds() const;

    void SpringTo(Vec3 localPosition, float strength = 8, Action<> end = {});
    bool IsSpringing() const { return isSpringing; }
    /// In units a second; falls to exactly 0.
    Vec3 Momentum() const { return momentum; }
    void StopMomentum() { momentum = {}; }
    /// Whoever says where a drag ends (pages, cards) switches the way back to the content off.
    bool restrictsAfterDrag = true;

    bool IsClipped() const override { return true; }

protected:
    Rect Room() const override;
    void OnDisabled() override;

private:
    friend class Touches;
    void Start() override { ShowInBars(); }
    void LateStep() override;

    void Hold();   // a finger is on it
    void LetGo();  // and left without moving it
    void BeginDrag();
    void Drag(Vec2 distance);
    void EndDrag();

    /// How far the content is from where it may be.
    Vec2 WayBack() const;
    void ShowInBars();
    void FollowBars();

    Vec3     momentum, springTarget;
    float    springStrength = 8;
    Action<> springEnd;
    bool     isSpringing = false, isDragging = false, wasHeldMoving = false, isShowingBars = false, hasBars = false;

    FIELDS(axis, contentPivot, canDrag, OPTIONAL(horizontalBar), OPTIONAL(verticalBar), dragStarted, dragFinished)
};

/// On a touched object: which scroll view it moves. Without one named it is the nearest above; switched off, touches here
/// scroll nothing.
class DragHandle final : public Component {
public:
    Ref<ScrollView> scrollView;

private:
    FIELDS(OPTIONAL(scrollView))
};

/// On the parent of the pages or cards in a scroll view: after each drag the child nearest to the middle is brought there.
class CentreOnChild final : public Component {
public:
    /// On the child nearest to the middle.
    void    Recentre();
    void    CentreOn(Object* child);
    Object* CentredChild() const { return centred; }

    /// Finished comes in a later frame, also when nothing had to move.
    Event<> started, finished;
    float   strength = 8;

private:
    void Start() override;
    void OnFinished() { finished(); }

    Ref<Object> centred;
    FIELDS(started, finished, strength)
};

}  // namespace engine
