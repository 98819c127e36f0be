/*
 * Registers the older last-season popup, which adds nothing to UIPopupPanel.
 */
#include "minigames/jackpot/PanelPopupJackpotKingLastWeekResultOld.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingLastWeekResultOld, UIPopupPanel)

}  // namespace bowling
