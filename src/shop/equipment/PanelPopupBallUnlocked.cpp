#include "shop/equipment/PanelPopupBallUnlocked.h"

namespace bowling {

COMPONENT(PanelPopupBallUnlocked, UIPopupPanel)

}  // namespace bowling
