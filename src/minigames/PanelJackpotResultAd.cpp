/*
 * Makes PanelJackpotResultAd known as a component based on UIPopupPanel.
 */
#include "minigames/PanelJackpotResultAd.h"

namespace bowling {

COMPONENT(PanelJackpotResultAd, UIPopupPanel)

}  // namespace bowling
