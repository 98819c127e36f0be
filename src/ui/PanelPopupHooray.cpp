/*
 * Makes the panel a component with no behaviour beyond UIPopupPanel's.
 */
#include "ui/PanelPopupHooray.h"

namespace bowling {

COMPONENT(PanelPopupHooray, UIPopupPanel)

}  // namespace bowling
