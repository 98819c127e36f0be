// Common popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupHooray : public UIPopupPanel {};

}  // namespace bowling
