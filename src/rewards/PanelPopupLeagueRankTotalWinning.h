// Total ranking popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLeagueRankTotalWinning : public UIPopupPanel {};

}  // namespace bowling
