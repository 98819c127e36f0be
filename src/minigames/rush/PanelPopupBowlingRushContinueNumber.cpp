#include "minigames/rush/PanelPopupBowlingRushContinueNumber.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinueNumber, UIPopupPanel)

}  // namespace bowling
