/*
 * Declares PanelPopupTierGetCongratulations as a component; the class adds nothing to
 * UIPopupPanel.
 */
#include "shop/PanelPopupTierGetCongratulations.h"

namespace bowling {

COMPONENT(PanelPopupTierGetCongratulations, UIPopupPanel)

}  // namespace bowling
