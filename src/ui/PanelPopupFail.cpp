/*
 * Makes the panel a component that takes everything from UIPopupPanel.
 */
#include "ui/PanelPopupFail.h"

namespace bowling {

COMPONENT(PanelPopupFail, UIPopupPanel)

}  // namespace bowling
