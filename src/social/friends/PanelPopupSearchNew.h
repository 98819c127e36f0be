// Player search.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSearchNew : public UIPopupPanel {};

}  // namespace bowling
