/*
 * Makes PanelPopupTierInstantCollect known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelPopupTierInstantCollect.h"

namespace bowling {

COMPONENT(PanelPopupTierInstantCollect, UIPopupPanel)

}  // namespace bowling
