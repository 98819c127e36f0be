/*
 * Names PanelQuickFireStageSelect and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelQuickFireStageSelect.h"

namespace bowling {

COMPONENT(PanelQuickFireStageSelect, UIPopupPanel)

}  // namespace bowling
