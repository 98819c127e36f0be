#include "shop/offers/PanelPopupRepurchase.h"

namespace bowling {

COMPONENT(PanelPopupRepurchase, UIPopupPanel)

}  // namespace bowling
