/*
 * Declares PanelResult a component based on UIPopupPanel, without methods here.
 */
#include "match/PanelResult.h"

namespace bowling {

COMPONENT(PanelResult, UIPopupPanel)

}  // namespace bowling
