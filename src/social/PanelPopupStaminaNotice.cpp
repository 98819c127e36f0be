/*
 * Registers the stamina notice popup, which adds nothing to UIPopupPanel.
 */
#include "social/PanelPopupStaminaNotice.h"

namespace bowling {

COMPONENT(PanelPopupStaminaNotice, UIPopupPanel)

}  // namespace bowling
