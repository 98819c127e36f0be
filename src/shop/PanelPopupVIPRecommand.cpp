/*
 * Declares PanelPopupVIPRecommand as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupVIPRecommand.h"

namespace bowling {

COMPONENT(PanelPopupVIPRecommand, UIPopupPanel)

}  // namespace bowling
