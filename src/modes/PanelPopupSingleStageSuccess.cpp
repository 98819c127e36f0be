/*
 * Carries the COMPONENT entry of PanelPopupSingleStageSuccess, whose code is in its header.
 */
#include "modes/PanelPopupSingleStageSuccess.h"

namespace bowling {

COMPONENT(PanelPopupSingleStageSuccess, UIPopupPanel)

}  // namespace bowling
