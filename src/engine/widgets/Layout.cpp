#include "engine/widgets/Layout.h"

namespace engine {

COMPONENT(Row, Widget)
COMPONENT(Column, Row)
COMPONENT(Grid, Component)
COMPONENT(Table, Component)

Vec2 Row::Size() const { return {size.x > 0 ? size.x : content.x, size.y > 0 ? size.y : content.y}; }
bool Row::Arrange() { return false; }

static std::vector<Object*> ActiveChildren(const Object& parent, GridOrder order) {
    std::vector<Object*> cells;
    for (Object* child : parent.Children())
        if (child->IsSelfActive()) cells.push_back(child);
    if (order == GridOrder::Name)
        std::stable_sort(cells.begin(), cells.end(), [](const Object* a, const Object* b) { return a->Name() < b->Name(); });
    return cells;
}

std::vector<Object*> Grid::Cells() const { return ActiveChildren(*Owner(), order); }

void Grid::Reposition() {
    int place = 0;
    for (Object* cell : Cells()) {
        const int along = perLine > 0 ? place % perLine : place, line = perLine > 0 ? place / perLine : 0;
        const int column = vertical ? line : along, row = vertical ? along : line;
        cell->SetLocalPosition({cellWidth * static_cast<float>(column), -cellHeight * static_cast<float>(row), cell->LocalPosition().z});
        ++place;
    }
}

void Table::Reposition() {}

}  // namespace engine
