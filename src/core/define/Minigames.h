// The entries and stakes of the minigames.
#pragma once

#include "engine/text/NamedEnum.h"

namespace bowling::CommonDefine {

/// Minigame hub entries.
NAMED_ENUM(MiniGameMode, None = -1, SlotMachine, Roulette, HighLow, JackpotKing, MinigameRolltheBall, MinigameRolltheBallLock,
           MaxNum)
/// Grade of a slot-machine win.
NAMED_ENUM(SlotMachineResultType, Normal, BigWin, MegaWin)
/// Slot-machine spin stake.
NAMED_ENUM(SlotMachineTicketType, Invalid = -1, Free, Ticket2, Ticket4, Ticket8)
/// Hi-lo stake.
NAMED_ENUM(HiLoChipsType, Invalid = -1, Chips1 = 1, Chips2, Chips3)
/// Hi-lo reward steps.
NAMED_ENUM(HiLoRewardChips, Invalid = -1, Step4 = 4, Step8 = 8, Step12 = 12, Step16 = 16)

}  // namespace bowling::CommonDefine
