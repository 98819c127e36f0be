/*
 * Makes PanelPopupJackpotKingInfo known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupJackpotKingInfo.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingInfo, UIPopupPanel)

}  // namespace bowling
