/*
 * Makes PanelJackpotResult known as a component based on UIPopupPanel.
 */
#include "minigames/PanelJackpotResult.h"

namespace bowling {

COMPONENT(PanelJackpotResult, UIPopupPanel)

}  // namespace bowling
