// Tournament bracket screen.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTournamentVS : public UIPopupPanel {};

}  // namespace bowling
