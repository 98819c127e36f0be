// Tournament stage carousel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTournamentStageSelect : public UIPopupPanel {};

}  // namespace bowling
