#include "shop/offers/PanelPopupFreePack.h"

namespace bowling {

COMPONENT(PanelPopupFreePack, UIPopupPanel)

}  // namespace bowling
