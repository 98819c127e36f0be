/*
 * Carries the COMPONENT entry of PanelSingleMap, a UIPopupPanel without additions.
 */
#include "modes/PanelSingleMap.h"

namespace bowling {

COMPONENT(PanelSingleMap, UIPopupPanel)

}  // namespace bowling
