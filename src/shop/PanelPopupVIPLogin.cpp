/*
 * Declares PanelPopupVIPLogin as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupVIPLogin.h"

namespace bowling {

COMPONENT(PanelPopupVIPLogin, UIPopupPanel)

}  // namespace bowling
