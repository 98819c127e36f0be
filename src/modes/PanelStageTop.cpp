/*
 * Carries the COMPONENT entry of PanelStageTop, a UIPopupPanel without additions.
 */
#include "modes/PanelStageTop.h"

namespace bowling {

COMPONENT(PanelStageTop, UIPopupPanel)

}  // namespace bowling
