/*
 * Makes PanelPopupJackpotKingLastWeekResultOld known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupJackpotKingLastWeekResultOld.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingLastWeekResultOld, UIPopupPanel)

}  // namespace bowling
