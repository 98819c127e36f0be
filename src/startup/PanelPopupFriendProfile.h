// Other player's profile popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class BowlingPlayer;

class PanelPopupFriendProfile : public UIPopupPanel {
public:
    void               SetPlayer(BowlingPlayer* bowlingPlayer) { m_player = bowlingPlayer; }
    inline static bool IsPopup = false;  ///< while it is shown

private:
    BowlingPlayer* m_player = nullptr;
};

}  // namespace bowling
