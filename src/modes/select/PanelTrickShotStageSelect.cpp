/*
 * Registers PanelTrickShotStageSelect as a component under UIPopupPanel.
 */
#include "modes/select/PanelTrickShotStageSelect.h"

namespace bowling {

COMPONENT(PanelTrickShotStageSelect, UIPopupPanel)

}  // namespace bowling
