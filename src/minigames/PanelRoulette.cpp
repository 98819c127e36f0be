/*
 * Makes PanelRoulette known as a component based on UIPopupPanel.
 */
#include "minigames/PanelRoulette.h"

namespace bowling {

COMPONENT(PanelRoulette, UIPopupPanel)

}  // namespace bowling
