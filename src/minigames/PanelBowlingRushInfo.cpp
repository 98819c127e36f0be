/*
 * Makes PanelBowlingRushInfo known as a component based on UIPopupPanel.
 */
#include "minigames/PanelBowlingRushInfo.h"

namespace bowling {

COMPONENT(PanelBowlingRushInfo, UIPopupPanel)

}  // namespace bowling
