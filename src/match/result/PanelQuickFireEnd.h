// Quick-fire head-up display.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelQuickFireEnd : public UIPopupPanel {};

}  // namespace bowling
