/*
 * Declares PanelPopupPurchasesSuccessItem as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupPurchasesSuccessItem.h"

namespace bowling {

COMPONENT(PanelPopupPurchasesSuccessItem, UIPopupPanel)

}  // namespace bowling
