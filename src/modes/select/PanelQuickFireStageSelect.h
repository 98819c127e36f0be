// Trick-shot and quick-fire stage carousels.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelQuickFireStageSelect : public UIPopupPanel {};

}  // namespace bowling
