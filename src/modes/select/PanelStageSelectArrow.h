// One-on-one stage carousel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelStageSelectArrow : public UIPopupPanel {};

}  // namespace bowling
