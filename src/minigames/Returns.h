// What the arcade gives back, worked out from its tables: designers see at once what a changed row does.
#pragma once

#include "core/define/Minigames.h"

namespace bowling::Returns {

/// What things cost who buys them.
constexpr double TicketInChips = 1000, CashInChips = 500, ItemInCash = 3;

/// Chips that a spin brings on average.
double OfSpin(CommonDefine::SlotMachineTicketType bet);

/// A turn of the wheel, without its balls.
struct Turn {
    double chips = 0, tickets = 0, items = 0;
    double ball = 0;  ///< how often it brings one, while all are missing
};
Turn OfWheel();
/// Of the cash that a turn costs.
double ShareOfWheel();

/// Of the stake. Whoever guesses always takes the likelier side.
struct HiLo {
    double first = 0;  ///< for who takes the first prize there is
    double best  = 0;  ///< for who goes on whenever that is worth more
    double end   = 0;  ///< how often the last step is reached by who never stops
};
HiLo OfHiLo(int stake);

/// One line for each.
void Print();

}  // namespace bowling::Returns
