/*
 * Makes the panel a component that adds nothing to UIPopupPanel.
 */
#include "ui/PanelPopupCongratulations.h"

namespace bowling {

COMPONENT(PanelPopupCongratulations, UIPopupPanel)

}  // namespace bowling
