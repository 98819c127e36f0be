// Result screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelResultYouGotBonus : public UIPopupPanel {};

}  // namespace bowling
