// Pause popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupPauseWarning : public UIPopupPanel {};

}  // namespace bowling
