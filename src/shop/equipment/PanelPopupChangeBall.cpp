/*
 * Makes PanelPopupChangeBall known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelPopupChangeBall.h"

namespace bowling {

COMPONENT(PanelPopupChangeBall, UIPopupPanel)

}  // namespace bowling
