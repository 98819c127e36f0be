// One-on-one stage carousel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelStageSelect : public UIPopupPanel {};

}  // namespace bowling
