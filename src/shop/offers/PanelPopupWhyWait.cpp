#include "shop/offers/PanelPopupWhyWait.h"

namespace bowling {

COMPONENT(PanelPopupWhyWait, UIPopupPanel)

}  // namespace bowling
