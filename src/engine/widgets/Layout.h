// What places other things: rows and columns of a template, grids and tables of lists.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

/// Places the widgets that stand directly in it one after another, from left to right, and again whenever a size changes.
/// Those with an anchor keep out of the line. A measure that the template leaves out follows from the content;
/// `fill="width"` gives a child the room that is left, or its share of it.
class Row : public Widget {
public:
    float   gap = 0;
    Padding pad;
    Side    align = Side::Center;  ///< where the content stands when there is more room

    Vec2 Size() const override { return {size.x > 0 ? size.x : content.x, size.y > 0 ? size.y : content.y}; }

protected:
    virtual bool IsVertical() const { return false; }

private:
    friend class Screen;
    bool Arrange();  // true if something moved
    bool HasFixedSize() const { return size.x > 0 && size.y > 0; }

    std::vector<Widget*> items;      // kept up to date by the screen
    Vec2                 content;    // what it needs
    std::vector<float>   seen;       // sizes that the last places were worked out from
    std::vector<Widget*> seenItems;  // only ever compared
    FIELDS(gap, pad, align)
};

/// The same from top to bottom.
class Column final : public Row {
    bool IsVertical() const override { return true; }
};

/// By name: bytes are compared, equal names keep the children's order.
NAMED_ENUM(GridOrder, Child, Name)

/// Places its active children in cells of one size when it starts and when it is told to: cell i at x = cellWidth * i,
/// the next line below. z is kept.
class Grid final : public Component {
public:
    float     cellWidth = 200, cellHeight = 200;
    int       perLine  = 0;      ///< cells in a line; 0: all in one
    bool      vertical = false;  ///< lines run downwards
    GridOrder order    = GridOrder::Child;

    /// Lays out now.
    void Reposition();
    /// The active children in the order of the cells.
    std::vector<Object*> Cells() const;

private:
    void Start() override { Reposition(); }
    FIELDS(cellWidth, cellHeight, perLine, vertical, order)
};

/// As a grid, with each row as high and each column as wide as its largest content. Its upper left corner is its origin.
class Table final : public Component {
public:
    int       columns = 1;
    Vec2      padding;  ///< around each cell
    GridOrder order = GridOrder::Child;

    void Reposition();

private:
    void Start() override { Reposition(); }
    FIELDS(columns, padding, order)
};

/// Around all active widgets below the object, in the object's own coordinates; without widgets an empty one. What stands
/// in a widget counts as inside it.
Rect BoundsOfWidgets(const Object& object);

}  // namespace engine
