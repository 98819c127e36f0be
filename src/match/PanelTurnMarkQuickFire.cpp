/*
 * Declares PanelTurnMarkQuickFire a component based on UIPopupPanel; the class adds nothing.
 */
#include "match/PanelTurnMarkQuickFire.h"

namespace bowling {

COMPONENT(PanelTurnMarkQuickFire, UIPopupPanel)

}  // namespace bowling
