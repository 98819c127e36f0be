/*
 * Makes PanelHiLo known as a component based on UIPopupPanel.
 */
#include "minigames/PanelHiLo.h"

namespace bowling {

COMPONENT(PanelHiLo, UIPopupPanel)

}  // namespace bowling
