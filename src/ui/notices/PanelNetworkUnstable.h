// Says at the top of the screen that the line is slow.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelNetworkUnstable : public UIPopupPanel {};

}  // namespace bowling
