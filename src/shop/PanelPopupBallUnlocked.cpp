/*
 * Declares PanelPopupBallUnlocked as a component with UIPopupPanel as its base.
 */
#include "shop/PanelPopupBallUnlocked.h"

namespace bowling {

COMPONENT(PanelPopupBallUnlocked, UIPopupPanel)

}  // namespace bowling
