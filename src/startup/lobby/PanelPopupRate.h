// Lobby popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRate : public UIPopupPanel {};

}  // namespace bowling
