// Tie-break panels and pause button.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBtn : public UIPopupPanel {};

}  // namespace bowling
