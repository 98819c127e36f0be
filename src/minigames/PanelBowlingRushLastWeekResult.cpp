/*
 * Makes PanelBowlingRushLastWeekResult known as a component based on UIPopupPanel.
 */
#include "minigames/PanelBowlingRushLastWeekResult.h"

namespace bowling {

COMPONENT(PanelBowlingRushLastWeekResult, UIPopupPanel)

}  // namespace bowling
