#include "shop/currency/PanelPopupPurchasesSuccessItem.h"

namespace bowling {

COMPONENT(PanelPopupPurchasesSuccessItem, UIPopupPanel)

}  // namespace bowling
