/*
 * Makes PanelPopupBowlingRushContinue known as a component based on UIPopupPanel.
 */
#include "minigames/PanelPopupBowlingRushContinue.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinue, UIPopupPanel)

}  // namespace bowling
