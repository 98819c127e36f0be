/*
 * Carries the COMPONENT entry of PanelSingleTutorialIntro, a UIPopupPanel without additions.
 */
#include "modes/PanelSingleTutorialIntro.h"

namespace bowling {

COMPONENT(PanelSingleTutorialIntro, UIPopupPanel)

}  // namespace bowling
