/*
 * Registers a panel that adds nothing to UIPopupPanel.
 */
#include "modes/select/PanelQuickFireStageSelect.h"

namespace bowling {

COMPONENT(PanelQuickFireStageSelect, UIPopupPanel)

}  // namespace bowling
