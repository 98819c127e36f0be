// Ranking information popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLeagueRankingInfo : public UIPopupPanel {};

}  // namespace bowling
