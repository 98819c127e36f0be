/*
 * Makes PanelPopupTierUnLock known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelPopupTierUnLock.h"

namespace bowling {

COMPONENT(PanelPopupTierUnLock, UIPopupPanel)

}  // namespace bowling
