/*
 * Declares PanelPopupRepurchase as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupRepurchase.h"

namespace bowling {

COMPONENT(PanelPopupRepurchase, UIPopupPanel)

}  // namespace bowling
