#include "shop/currency/PanelShopCategory.h"

namespace bowling {

COMPONENT(PanelShopCategory, UIPopupPanel)

}  // namespace bowling
