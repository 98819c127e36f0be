#include "minigames/jackpot/PanelPopupJackpotKingLastWeekResult.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingLastWeekResult, UIPopupPanel)

}  // namespace bowling
