/*
 * Makes PanelSlotMachine known as a component based on UIPopupPanel.
 */
#include "minigames/PanelSlotMachine.h"

namespace bowling {

COMPONENT(PanelSlotMachine, UIPopupPanel)

}  // namespace bowling
