/*
 * Carries the COMPONENT entry of PanelPopupSingleClear, a UIPopupPanel without additions.
 */
#include "modes/PanelPopupSingleClear.h"

namespace bowling {

COMPONENT(PanelPopupSingleClear, UIPopupPanel)

}  // namespace bowling
