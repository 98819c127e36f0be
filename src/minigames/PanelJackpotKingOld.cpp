/*
 * Makes PanelJackpotKingOld known as a component based on UIPopupPanel.
 */
#include "minigames/PanelJackpotKingOld.h"

namespace bowling {

COMPONENT(PanelJackpotKingOld, UIPopupPanel)

}  // namespace bowling
