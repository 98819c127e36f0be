// Bowling-rush ranking lists and best score.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRushLastWeekResult : public UIPopupPanel {};

}  // namespace bowling
