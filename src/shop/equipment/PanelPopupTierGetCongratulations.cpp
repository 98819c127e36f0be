/*
 * Makes PanelPopupTierGetCongratulations known as a component based on UIPopupPanel.
 */
#include "shop/equipment/PanelPopupTierGetCongratulations.h"

namespace bowling {

COMPONENT(PanelPopupTierGetCongratulations, UIPopupPanel)

}  // namespace bowling
