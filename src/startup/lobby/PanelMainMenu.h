// Main menu screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMainMenu : public UIPopupPanel {};

}  // namespace bowling
