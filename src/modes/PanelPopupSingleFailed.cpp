/*
 * Carries the COMPONENT entry of PanelPopupSingleFailed, which adds nothing to UIPopupPanel.
 */
#include "modes/PanelPopupSingleFailed.h"

namespace bowling {

COMPONENT(PanelPopupSingleFailed, UIPopupPanel)

}  // namespace bowling
