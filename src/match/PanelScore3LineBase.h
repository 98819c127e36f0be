// Score board.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelScore3LineBase : public UIPopupPanel {};

}  // namespace bowling
