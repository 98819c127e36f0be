// Lobby rank panels and quick-fire entry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelNationalSelected : public UIPopupPanel {};

}  // namespace bowling
