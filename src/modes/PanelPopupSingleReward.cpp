/*
 * Carries the COMPONENT entry of PanelPopupSingleReward, which adds nothing to UIPopupPanel.
 */
#include "modes/PanelPopupSingleReward.h"

namespace bowling {

COMPONENT(PanelPopupSingleReward, UIPopupPanel)

}  // namespace bowling
