// League ranking popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLeagueRank : public UIPopupPanel {};

}  // namespace bowling
