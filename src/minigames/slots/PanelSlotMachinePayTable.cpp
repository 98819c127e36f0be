#include "minigames/slots/PanelSlotMachinePayTable.h"

namespace bowling {

COMPONENT(PanelSlotMachinePayTable, UIPopupPanel)

}  // namespace bowling
