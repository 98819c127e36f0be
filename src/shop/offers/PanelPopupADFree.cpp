#include "shop/offers/PanelPopupADFree.h"

namespace bowling {

COMPONENT(PanelPopupADFree, UIPopupPanel)

}  // namespace bowling
