// What can be seen and touched on a screen: a rectangle with a place among its neighbours.
#pragma once

#include "engine/objects/Object.h"
#include "engine/widgets/Named.h"

namespace engine {

class Canvas;
struct Shape;

/// The nine places of a rectangle; `top-right` or `TopRight` in templates.
enum class Side { None = -1, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center };
bool ReadValue(std::string_view text, Side& side);
/// As a fraction of the rectangle: (0, 0) is the lower left corner.
Vec2 Fraction(Side side);

/// Which of its parent's measures a widget takes over: `fill="yes"`, `width` or `height`.
enum class Fill { No, Width, Height, Both };
bool ReadValue(std::string_view text, Fill& fill);

/// Free room inside: `12` on all sides, `24 12` at the sides and above and below, or left, top, right, bottom.
struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;

    Vec2 Size() const { return {left + right, top + bottom}; }
    /// What is left of the box.
    Rect In(Rect box) const { return {box.x + left, box.y + bottom, box.width - left - right, box.height - top - bottom}; }
};
bool ReadValue(std::string_view text, Padding& padding);

/// The base of all widgets, and by itself an invisible rectangle. It takes touches when it blocks or somebody listens to
/// one of its events; labels and pictures on it let them through.
///
/// Where it stands: `anchor` puts it to that side of the widget it stands in, or of the screen, and `pos` moves it from
/// there; without an anchor `pos` counts from the parent's middle. Rows and columns place what stands in them.
class Widget : public Component {
public:
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Up to date at once, also right after a change of text or picture.
    virtual Vec2 Size() const { return size; }
    void         SetSize(Vec2 newSize) { size = newSize; }
    void         SetWidth(float width) { size.x = width; }
    void         SetHeight(float height) { size.y = height; }
    /// In its own coordinates, which have their origin at the pivot.
    Rect LocalRect() const;
    /// Bottom left, top left, top right, bottom right, in the world.
    std::array<Vec3, 4> Corners() const;

    Vec2  pivot{0.5f, 0.5f};
    Color color;
    float alpha = 1;  ///< counts for everything that stands in it too
    int   depth = 0;  ///< over or under its neighbours; what stands in it moves along

    Named<Shape> shape;  ///< a box of the theme, drawn behind the rest
    Side         anchor = Side::None;
    Fill         fill   = Fill::No;
    Padding      margin;  ///< what `fill` leaves free around it, and rows keep free

    // ---- touches; each event names the object
    bool touch  = true;           ///< off: it is drawn and lets touches through
    bool blocks = false;          ///< takes touches though nobody listens
    Vec2 touchCenter, touchSize;  ///< the touched box if it is not the widget's own

    Event<Object*, bool> press;  ///< down, and up wherever the finger leaves
    Event<Object*>       click, doubleClick;
    Event<Object*, Vec2> drag;  ///< by so many pixels
    Event<Object*, bool> hover;

    virtual bool TakesTouches() const;

protected:
    /// A widget that is switched off by itself is not shown; a button shows that it cannot be used.
    virtual bool ShowsDisabled() const { return false; }
    /// Draws itself with the origin at its pivot; the screen has set its place and alpha.
    virtual void Draw(Canvas& canvas);
    virtual void OnPress(bool down) { (void)down; }
    virtual void OnClick() {}
    virtual void OnDrag(Vec2 distance) { (void)distance; }  ///< in its own coordinates
    /// What stands in it is drawn moved by so much: the face of a pressed button.
    virtual Vec2 ContentShift() const { return {}; }

    void OnEnabled() override;
    void OnDisabled() override;

    Vec2 size;  ///< as the template or the game gave it; 0 follows from the content where there is any

private:
    friend class Screen;
    friend class Touches;
    friend class Row;

    Vec2 offset;              // from its anchor: the position that the template gave it
    bool isPlaced = false;    // is `offset` known?
    bool isInLine = false;    // has its row placed it?
    Rect placedIn, placedAs;  // what its place was worked out from

    friend struct FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        list.Add(
            this,
            "size, width, height, pivot, color, alpha, depth, shape, anchor, fill, margin, touch, blocks, touchCenter, touchSize, "
            "press, click, doubleClick, drag, hover, anchorOffset, isPlaced",
            size, size.x, size.y, pivot, color, alpha, depth, shape, anchor, fill, margin, touch, blocks, touchCenter, touchSize,
            press, click, doubleClick, drag, hover, offset, isPlaced);
    }
};

/// A box of the theme: `<box shape="card" size="560 400"/>`.
class Box final : public Widget {};

}  // namespace engine
