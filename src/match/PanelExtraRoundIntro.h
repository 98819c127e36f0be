// Tie-break panels and pause button.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelExtraRoundIntro : public UIPopupPanel {};

}  // namespace bowling
