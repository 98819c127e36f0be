// Which three symbols stand for what the game server has drawn.
#pragma once

#include <array>

namespace bowling::SlotDeal {

/// The best row of that bet that the symbols complete, wherever they stand; 0 if there is none. Symbols count from 1.
int RowOf(int ticketType, const std::array<int, 3>& symbols);
/// Three symbols, from left to right, that are worth this row and no better one.
std::array<int, 3> Deal(int row);
/// Which of them the row names; the others stand for any.
std::array<bool, 3> Counted(int row, const std::array<int, 3>& symbols);

}  // namespace bowling::SlotDeal
