// Result screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelResult : public UIPopupPanel {};

}  // namespace bowling
