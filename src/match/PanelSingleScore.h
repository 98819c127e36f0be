// Score board.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSingleScore : public UIPopupPanel {};

}  // namespace bowling
