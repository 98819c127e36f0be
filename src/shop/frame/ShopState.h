// The pages of the shop, and what else can be bought there.
#pragma once

#include "protocol/Enums.h"

namespace bowling {

NAMED_ENUM(ShopState, Main, Equipment, Cash, Chip, Power, Ticket, Special, Diamond, ShopRecruitingPro, CharacterInfo, Stamina,
           Ball, Pin, Lane, None, Ticket2, VIP)

}  // namespace bowling
