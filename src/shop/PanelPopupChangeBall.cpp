/*
 * Declares PanelPopupChangeBall as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupChangeBall.h"

namespace bowling {

COMPONENT(PanelPopupChangeBall, UIPopupPanel)

}  // namespace bowling
