/*
 * Ties PanelMainMenu to UIPopupPanel through the COMPONENT macro, with no further code.
 */
#include "startup/PanelMainMenu.h"

namespace bowling {

COMPONENT(PanelMainMenu, UIPopupPanel)

}  // namespace bowling
