/*
 * Makes the panel a component; its behaviour is all UIPopupPanel's.
 */
#include "ui/notices/PanelNetworkUnstable.h"

namespace bowling {

COMPONENT(PanelNetworkUnstable, UIPopupPanel)

}  // namespace bowling
