/*
 * Declares PanelPopupHeartOffer as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupHeartOffer.h"

namespace bowling {

COMPONENT(PanelPopupHeartOffer, UIPopupPanel)

}  // namespace bowling
