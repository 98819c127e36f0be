/*
 * Names PanelStageSelectArrow and UIPopupPanel to COMPONENT, and does nothing more.
 */
#include "modes/PanelStageSelectArrow.h"

namespace bowling {

COMPONENT(PanelStageSelectArrow, UIPopupPanel)

}  // namespace bowling
