/*
 * Declares PanelPopupTierUnLock as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupTierUnLock.h"

namespace bowling {

COMPONENT(PanelPopupTierUnLock, UIPopupPanel)

}  // namespace bowling
