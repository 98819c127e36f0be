/*
 * Declares PanelTurnMarkSingle a component based on UIPopupPanel; the class adds nothing.
 */
#include "match/PanelTurnMarkSingle.h"

namespace bowling {

COMPONENT(PanelTurnMarkSingle, UIPopupPanel)

}  // namespace bowling
