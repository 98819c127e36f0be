// Common popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelNetworkUnstable : public UIPopupPanel {};

}  // namespace bowling
