/*
 * Declares PanelPopupTierInstantCollect as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupTierInstantCollect.h"

namespace bowling {

COMPONENT(PanelPopupTierInstantCollect, UIPopupPanel)

}  // namespace bowling
