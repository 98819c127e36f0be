// Bowling-rush lobby and entry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRush : public UIPopupPanel {
public:
    inline static int ObtainRushGameScore = 0;  ///< the account's best, for the lobby
};

}  // namespace bowling
