#include "minigames/jackpot/PanelJackpotKingOld.h"

namespace bowling {

COMPONENT(PanelJackpotKingOld, UIPopupPanel)

}  // namespace bowling
