#include "minigames/menu/PanelMiniGamesMenu.h"

namespace bowling {

COMPONENT(PanelMiniGamesMenu, UIPopupPanel)

}  // namespace bowling
