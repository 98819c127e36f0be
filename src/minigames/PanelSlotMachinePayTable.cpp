/*
 * Makes PanelSlotMachinePayTable known as a component based on UIPopupPanel.
 */
#include "minigames/PanelSlotMachinePayTable.h"

namespace bowling {

COMPONENT(PanelSlotMachinePayTable, UIPopupPanel)

}  // namespace bowling
