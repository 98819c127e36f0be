#pragma once

#include "protocol/Reward.h"

namespace bowling {

/// What a gift without a kind holds: the server then tells it by the number of the thing.
constexpr CReward GiftReward(RewardType type, int item, int amount) {
    constexpr int FirstCurrency = 800001, LastItem = 999, FirstBall = 1000, LastBall = 1999;
    if (type != RewardType::None) return {type, item, amount};
    constexpr RewardType Currencies[] = {RewardType::Cash, RewardType::Chip, RewardType::Ticket, RewardType::Diamond,
                                         RewardType::Stamina};
    if (item >= FirstCurrency && item < FirstCurrency + 5) return {Currencies[item - FirstCurrency], 0, amount};
    if (item <= LastItem) return {RewardType::Item, item, amount};
    return {item >= FirstBall && item <= LastBall ? RewardType::Ball : RewardType::None, item, amount};
}

}  // namespace bowling
