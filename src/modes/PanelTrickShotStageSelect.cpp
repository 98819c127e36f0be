/*
 * Names PanelTrickShotStageSelect and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelTrickShotStageSelect.h"

namespace bowling {

COMPONENT(PanelTrickShotStageSelect, UIPopupPanel)

}  // namespace bowling
