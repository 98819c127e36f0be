/*
 * Carries the COMPONENT entry of PanelPopupSingleStagePlay, whose code is in its header.
 */
#include "modes/PanelPopupSingleStagePlay.h"

namespace bowling {

COMPONENT(PanelPopupSingleStagePlay, UIPopupPanel)

}  // namespace bowling
