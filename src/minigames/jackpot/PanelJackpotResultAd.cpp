#include "minigames/jackpot/PanelJackpotResultAd.h"

namespace bowling {

COMPONENT(PanelJackpotResultAd, UIPopupPanel)

}  // namespace bowling
