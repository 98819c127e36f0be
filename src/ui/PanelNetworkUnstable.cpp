/*
 * Makes the panel a component with only UIPopupPanel's behaviour.
 */
#include "ui/PanelNetworkUnstable.h"

namespace bowling {

COMPONENT(PanelNetworkUnstable, UIPopupPanel)

}  // namespace bowling
