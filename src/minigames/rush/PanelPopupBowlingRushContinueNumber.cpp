/*
 * Registers the panel; the counting itself is done by PanelRushClock.
 */
#include "minigames/rush/PanelPopupBowlingRushContinueNumber.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinueNumber, PanelRushClock)

}  // namespace bowling
