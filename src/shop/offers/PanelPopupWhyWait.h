// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWhyWait : public UIPopupPanel {};

}  // namespace bowling
