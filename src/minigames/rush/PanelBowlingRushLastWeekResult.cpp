#include "minigames/rush/PanelBowlingRushLastWeekResult.h"

namespace bowling {

COMPONENT(PanelBowlingRushLastWeekResult, UIPopupPanel)

}  // namespace bowling
