/*
 * Makes PanelMiniGamesMenu known as a component based on UIPopupPanel.
 */
#include "minigames/PanelMiniGamesMenu.h"

namespace bowling {

COMPONENT(PanelMiniGamesMenu, UIPopupPanel)

}  // namespace bowling
