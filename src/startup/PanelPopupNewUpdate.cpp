/*
 * Ties PanelPopupNewUpdate, which stores an action given by its opener, to UIPopupPanel.
 */
#include "startup/PanelPopupNewUpdate.h"

namespace bowling {

COMPONENT(PanelPopupNewUpdate, UIPopupPanel)

}  // namespace bowling
