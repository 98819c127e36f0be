// What things cost on a lane, and what worn things bring there.
#pragma once

#include "core/define/Shop.h"
#include "server/rooms/Players.h"

namespace bowling {

Value ValueOf(CommonDefine::CostType type);

/// In what, and how much; none for what is no item of a match, 0 for what is not for sale.
std::optional<std::pair<Value, int64_t>> PriceOfItem(int item);

/// Chips for whoever played to the end: the winner's lane and the loser's pins add some of the fee, on their stages.
int64_t BenefitOf(const Player& player, bool isWinner, int stage, int64_t fee);
/// What his pins, lane and alley add to his experience there, in percent.
int ExpRateOf(const Player& player, int stage);

}  // namespace bowling
