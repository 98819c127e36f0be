#pragma once

#include "protocol/Enums.h"

namespace bowling {

NAMED_ENUM(RewardType, None, Chip, Ticket, Cash, Ball, Item, Diamond, Stamina, Pin, Lane, Interior)

/// What is paid, and how much of it.
struct CReward {
    RewardType Type  = RewardType::None;
    int32_t    Key   = 0;  ///< which ball or item, where the type has several
    int32_t    Value = 0;
};

}  // namespace bowling
