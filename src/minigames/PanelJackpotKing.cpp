/*
 * Makes PanelJackpotKing known as a component based on UIPopupPanel.
 */
#include "minigames/PanelJackpotKing.h"

namespace bowling {

COMPONENT(PanelJackpotKing, UIPopupPanel)

}  // namespace bowling
