#include "startup/lobby/PanelMainMenu.h"

namespace bowling {

COMPONENT(PanelMainMenu, UIPopupPanel)

}  // namespace bowling
