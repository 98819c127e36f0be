/*
 * Carries the COMPONENT entry of PanelSingleIntro, a UIPopupPanel without additions.
 */
#include "modes/PanelSingleIntro.h"

namespace bowling {

COMPONENT(PanelSingleIntro, UIPopupPanel)

}  // namespace bowling
