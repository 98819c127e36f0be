/*
 * Declares PanelStrike a component based on UIPopupPanel; the class adds nothing.
 */
#include "match/PanelStrike.h"

namespace bowling {

COMPONENT(PanelStrike, UIPopupPanel)

}  // namespace bowling
