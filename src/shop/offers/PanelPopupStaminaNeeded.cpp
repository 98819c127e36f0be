#include "shop/offers/PanelPopupStaminaNeeded.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNeeded, UIPopupPanel)

}  // namespace bowling
