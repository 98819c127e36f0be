// Score board.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelScore : public UIPopupPanel {};

}  // namespace bowling
