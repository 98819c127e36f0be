/*
 * Makes PanelGameTopBowlingRush known as a component based on UIPopupPanel.
 */
#include "minigames/PanelGameTopBowlingRush.h"

namespace bowling {

COMPONENT(PanelGameTopBowlingRush, UIPopupPanel)

}  // namespace bowling
