#include "minigames/jackpot/PanelTurnMarkJackpot.h"

namespace bowling {

COMPONENT(PanelTurnMarkJackpot, UIPopupPanel)

}  // namespace bowling
