// Score board.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTournamentScore : public UIPopupPanel {};

}  // namespace bowling
