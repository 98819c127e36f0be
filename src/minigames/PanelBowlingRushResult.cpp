/*
 * Makes PanelBowlingRushResult known as a component based on UIPopupPanel.
 */
#include "minigames/PanelBowlingRushResult.h"

namespace bowling {

COMPONENT(PanelBowlingRushResult, UIPopupPanel)

}  // namespace bowling
