// Other player's profile popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class BowlingPlayer;

class PanelPopupFriendProfile : public UIPopupPanel {
public:
    void               SetPlayer(BowlingPlayer* bowlingPlayer);
    inline static bool IsPopup = false;  ///< while it is shown

private:
    Ref<BowlingPlayer> m_player;  // may leave while the popup is open
};

}  // namespace bowling
