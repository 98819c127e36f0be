/*
 * Places widgets in rows and columns, and objects in grids and tables. Screen fills the items of a
 * row and calls Arrange repeatedly, as a changed size may affect the rows around it; the result
 * says whether it had to place anything. Grid and Table work once at the start and when told to,
 * and Table measures its cells with BoundsOfWidgets.
 */
#include "engine/widgets/Layout.h"

namespace engine {

COMPONENT(Row, Widget)
COMPONENT(Column, Row)
COMPONENT(Grid, Component)
COMPONENT(Table, Component)

bool Row::Arrange() {
    const bool  down      = IsVertical();
    // These return references to x or y, so the same code reads and writes both directions.
    const auto  main      = [down](auto& v) -> auto& { return down ? v.y : v.x; };
    const auto  side      = [down](auto& v) -> auto& { return down ? v.x : v.y; };
    const auto  fills     = [](const Widget& item, Fill fill) { return item.fill == fill || item.fill == Fill::Both; };
    const Fill  fillsMain = down ? Fill::Height : Fill::Width, fillsSide = down ? Fill::Width : Fill::Height;
    const Vec2  room = size - pad.Size();
    // The lower limit of 1 keeps the unsigned count from wrapping round when there are no items.
    const float gaps = gap * static_cast<float>(std::max<size_t>(items.size(), 1) - 1);

    float used    = gaps;
    int   growing = 0;
    for (Widget* item : items) {
        const Vec2 around = item->margin.Size();
        // Only with a given size across the line; otherwise that size follows from the items and
        // there is nothing to fill.
        if (side(size) > 0 && fills(*item, fillsSide)) side(item->size) = side(room) - side(around);
        const bool grows = main(size) > 0 && fills(*item, fillsMain);
        // A growing item counts only with its margins here; its own size is dealt out below.
        const Vec2 taken = grows ? around : item->Size() + around;
        growing += grows;
        used += main(taken);
    }
    // With a room of 500, two gaps of 10, two items of 100 and one that grows, used is 220 and the
    // share 280. Too little room gives 0.
    const float share = growing > 0 ? std::max(0.f, (main(room) - used) / static_cast<float>(growing)) : 0;

    // Places change only with the sizes, so that clips and code may move what stands here.
    static std::vector<float> sizes;
    // Everything numeric that the places depend on goes into this list. A new setting that affects
    // them must be added, or changing it moves nothing.
    sizes.assign({size.x, size.y, pad.left, pad.top, pad.right, pad.bottom, gap, static_cast<float>(align)});
    bool isNew = items != seenItems;
    Vec2 needed;
    main(needed) = gaps;
    for (Widget* item : items) {
        if (growing > 0 && fills(*item, fillsMain)) main(item->size) = share;
        const Vec2 own = item->Size(), taken = own + item->margin.Size();
        main(needed) += main(taken);
        side(needed) = std::max(side(needed), side(taken));
        isNew |= !std::exchange(item->isInLine, true);  // another one may have come to the same address
        sizes.insert(sizes.end(), {own.x, own.y, item->pivot.x, item->pivot.y, item->margin.left, item->margin.top,
                                   item->margin.right, item->margin.bottom});
    }
    if (sizes == seen && !isNew) return false;
    seen      = sizes;
    seenItems = items;
    // Size falls back on this where the template gives no measure, which is how an outer row
    // learns of the change.
    content   = needed + pad.Size();

    const Rect inner = pad.In(LocalRect());
    // With 300 of room, 200 needed and a fraction of 0.5, a row starts 50 from the left, and a
    // column 50 below the top.
    const Vec2 at    = Fraction(align);
    // The pen starts at the left of a row, at the top of a column.
    float pen =
        down ? inner.y + inner.height - (inner.height - needed.y) * (1 - at.y) : inner.x + (inner.width - needed.x) * at.x;
    for (Widget* item : items) {
        const Vec2 taken = item->Size() + item->margin.Size();
        const Rect box   = item->margin.In({down ? inner.x + (inner.width - taken.x) * at.x : pen,
                                          down ? pen - taken.y : inner.y + (inner.height - taken.y) * at.y, taken.x, taken.y});
        // The position is that of the pivot: a box from 20 to 120 with a pivot of 0.5 stands at
        // 70.
        item->Owner()->SetLocalPosition(
            {box.x + box.width * item->pivot.x, box.y + box.height * item->pivot.y, item->Owner()->LocalPosition().z});
        pen += down ? -taken.y - gap : taken.x + gap;
    }
    return true;
}

// ---- grids and tables ----------------------------------------------------------------------------------------------

static std::vector<Object*> ActiveChildren(const Object& parent, GridOrder order) {
    std::vector<Object*> cells;
    for (Object* child : parent.Children())
        if (child->IsSelfActive()) cells.push_back(child);
    // By bytes "item10" comes before "item2", so numbers in names need leading zeros.
    if (order == GridOrder::Name)
        std::stable_sort(cells.begin(), cells.end(), [](const Object* a, const Object* b) { return a->Name() < b->Name(); });
    return cells;
}

std::vector<Object*> Grid::Cells() const { return ActiveChildren(*Owner(), order); }

void Grid::Reposition() {
    int place = 0;
    for (Object* cell : Cells()) {
        // With 3 in a line, place 5 is the third cell of the second line: column 2, row 1, or
        // column 1, row 2 when vertical. Without perLine nothing is divided.
        const int along = perLine > 0 ? place % perLine : place, line = perLine > 0 ? place / perLine : 0;
        const int column = vertical ? line : along, row = vertical ? along : line;
        cell->SetLocalPosition(
            {cellWidth * static_cast<float>(column), -cellHeight * static_cast<float>(row), cell->LocalPosition().z});
        ++place;
    }
}

void Table::Reposition() {
    const auto         cells = ActiveChildren(*Owner(), order);
    // At least one column, as the number is divided by below.
    const size_t       wide  = static_cast<size_t>(std::max(columns, 1));
    std::vector<Rect>  bounds;
    // The extra entry holds an incomplete last row: 7 cells in 3 columns need 3 heights.
    std::vector<float> widths(wide), heights(cells.size() / wide + 1);
    for (size_t i = 0; i < cells.size(); ++i) {
        // Measured in a pass of its own, since the width of a column is known only after its last
        // cell.
        const Rect box    = bounds.emplace_back(BoundsOfWidgets(*cells[i]));
        const Vec3 scale  = cells[i]->LocalScale();
        // The bounds are in the cell's own coordinates; its scale turns them into those of the
        // table.
        widths[i % wide]  = std::max(widths[i % wide], box.width * scale.x + padding.x * 2);
        heights[i / wide] = std::max(heights[i / wide], box.height * scale.y + padding.y * 2);
    }
    Vec2 pen;
    for (size_t i = 0; i < cells.size(); ++i) {
        if (i > 0 && i % wide == 0) pen = {0, pen.y - heights[i / wide - 1]};
        const Vec3 scale = cells[i]->LocalScale();
        // The upper left corner of the content goes to the pen, wherever the cell's origin is.
        // With a padding of 10 and bounds from x -50 at scale 1 the cell stands at 60, so its
        // content starts at 10.
        cells[i]->SetLocalPosition({pen.x + padding.x - bounds[i].x * scale.x,
                                    pen.y - padding.y - (bounds[i].y + bounds[i].height) * scale.y, cells[i]->LocalPosition().z});
        pen.x += widths[i % wide];
    }
}

Rect BoundsOfWidgets(const Object& object) {
    constexpr float Far = std::numeric_limits<float>::max();
    // Starts the wrong way round: the first corner sets both ends, and if low is still above high
    // at the end, no widget was met.
    Vec2            low{Far, Far}, high{-Far, -Far};
    const auto      visit = [&](const auto& again, const Object& at) -> void {
        const Widget* widget = at.Get<Widget>();
        const Vec2    size   = widget && widget->IsEnabled() ? widget->Size() : Vec2();
        if (size.x > 0 && size.y > 0) {
            for (const Vec3 corner : widget->Corners()) {
                const Vec3 p = object.ToLocal(corner);
                low          = {std::min(low.x, p.x), std::min(low.y, p.y)};
                high         = {std::max(high.x, p.x), std::max(high.y, p.y)};
            }
            // A widget with a size ends the descent. One that is disabled or has no size is passed
            // through to its children.
            return;
        }
        for (const Object* child : at.Children())
            if (child->IsSelfActive()) again(again, *child);
    };
    visit(visit, object);
    return low.x > high.x ? Rect{} : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace engine
