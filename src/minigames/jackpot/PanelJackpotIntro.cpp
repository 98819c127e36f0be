/*
 * Registers the intro panel, whose behaviour is inline in its header.
 */
#include "minigames/jackpot/PanelJackpotIntro.h"

namespace bowling {

COMPONENT(PanelJackpotIntro, UIPopupPanel)

}  // namespace bowling
