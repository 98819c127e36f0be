// Ranking information popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRankingInfo : public UIPopupPanel {};

}  // namespace bowling
