#include "minigames/jackpot/PanelPopupJackpotKingInfo.h"

namespace bowling {

COMPONENT(PanelPopupJackpotKingInfo, UIPopupPanel)

}  // namespace bowling
