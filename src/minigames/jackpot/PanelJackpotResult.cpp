#include "minigames/jackpot/PanelJackpotResult.h"

namespace bowling {

COMPONENT(PanelJackpotResult, UIPopupPanel)

}  // namespace bowling
