/*
 * Makes PanelTurnMarkJackpot known as a component based on UIPopupPanel.
 */
#include "minigames/PanelTurnMarkJackpot.h"

namespace bowling {

COMPONENT(PanelTurnMarkJackpot, UIPopupPanel)

}  // namespace bowling
