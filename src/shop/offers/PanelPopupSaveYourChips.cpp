#include "shop/offers/PanelPopupSaveYourChips.h"

namespace bowling {

COMPONENT(PanelPopupSaveYourChips, UIPopupPanel)

}  // namespace bowling
