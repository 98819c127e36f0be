/*
 * Makes PanelJackpotIntro known as a component based on UIPopupPanel.
 */
#include "minigames/PanelJackpotIntro.h"

namespace bowling {

COMPONENT(PanelJackpotIntro, UIPopupPanel)

}  // namespace bowling
