/*
 * Makes the panel a component, with all behaviour inherited from UIPopupPanel.
 */
#include "ui/PanelPopupConfirmation.h"

namespace bowling {

COMPONENT(PanelPopupConfirmation, UIPopupPanel)

}  // namespace bowling
