#include "minigames/rush/PanelBowlingRushResult.h"

namespace bowling {

COMPONENT(PanelBowlingRushResult, UIPopupPanel)

}  // namespace bowling
