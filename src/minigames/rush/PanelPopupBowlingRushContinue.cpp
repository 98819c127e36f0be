#include "minigames/rush/PanelPopupBowlingRushContinue.h"

namespace bowling {

COMPONENT(PanelPopupBowlingRushContinue, UIPopupPanel)

}  // namespace bowling
