// Jackpot-king in-game screens.
#pragma once

#include "match/top/PanelGameTopBase.h"

namespace bowling {

class PanelGameTopJackpot : public PanelGameTopBase {};

}  // namespace bowling
