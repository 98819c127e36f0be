// Last-season ranking popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLastTotalRanking : public UIPopupPanel {};

}  // namespace bowling
