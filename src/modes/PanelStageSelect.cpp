/*
 * Names PanelStageSelect and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelStageSelect.h"

namespace bowling {

COMPONENT(PanelStageSelect, UIPopupPanel)

}  // namespace bowling
