/*
 * Declares PanelPopupDiamondNeeded as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupDiamondNeeded.h"

namespace bowling {

COMPONENT(PanelPopupDiamondNeeded, UIPopupPanel)

}  // namespace bowling
