// Minigame hub.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMiniGamesMenu : public UIPopupPanel {};

}  // namespace bowling
