// Pause popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupPause : public UIPopupPanel {};

}  // namespace bowling
