/*
 * Declares PanelPopupSaveYourChips as a component; the class adds nothing to UIPopupPanel.
 */
#include "shop/PanelPopupSaveYourChips.h"

namespace bowling {

COMPONENT(PanelPopupSaveYourChips, UIPopupPanel)

}  // namespace bowling
