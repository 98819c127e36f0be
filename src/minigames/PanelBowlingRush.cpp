/*
 * Makes PanelBowlingRush known as a component based on UIPopupPanel.
 */
#include "minigames/PanelBowlingRush.h"

namespace bowling {

COMPONENT(PanelBowlingRush, UIPopupPanel)

}  // namespace bowling
