#include "minigames/jackpot/PanelJackpotKing.h"

namespace bowling {

COMPONENT(PanelJackpotKing, UIPopupPanel)

}  // namespace bowling
