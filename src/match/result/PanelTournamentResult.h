// Tournament result phase.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTournamentResult : public UIPopupPanel {};

}  // namespace bowling
