// Single-stage top bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurnMarkSingle : public UIPopupPanel {};

}  // namespace bowling
