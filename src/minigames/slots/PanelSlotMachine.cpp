#include "minigames/slots/PanelSlotMachine.h"

namespace bowling {

COMPONENT(PanelSlotMachine, UIPopupPanel)

}  // namespace bowling
