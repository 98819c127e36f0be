// Lobby popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupUnlockCongratulations : public UIPopupPanel {};

}  // namespace bowling
