/*
 * Makes PanelPopupJackpotKingLastWeekResult known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupJackpotKingLastWeekResult.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingLastWeekResult, UIPopupPanel)

}  // namespace bowling
