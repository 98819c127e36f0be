/*
 * Makes the bar a component that behaves entirely like UIPopupPanel.
 */
#include "ui/PanelBtnOption.h"

namespace bowling {

COMPONENT(PanelBtnOption, UIPopupPanel)

}  // namespace bowling
