/*
 * Makes PanelPopupBowlingRushContinueNumber known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupBowlingRushContinueNumber.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinueNumber, UIPopupPanel)

}  // namespace bowling
