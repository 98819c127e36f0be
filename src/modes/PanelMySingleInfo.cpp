/*
 * Has a single COMPONENT entry, for PanelMySingleInfo over UIPopupPanel.
 */
#include "modes/PanelMySingleInfo.h"

namespace bowling {

COMPONENT(PanelMySingleInfo, UIPopupPanel)

}  // namespace bowling
