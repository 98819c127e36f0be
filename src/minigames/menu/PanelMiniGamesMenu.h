// Minigame hub.
#pragma once

#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMiniGamesMenu : public UIPopupPanel {
public:
    // Games of the bowling rush that are left today: for chips and for a video.
    inline static int      BowlingRushRemainPlayCnt = 0, BowlingRushRemainViewADCnt = 0;
    inline static DateTime BowlingRushRefreshPlayTime;  ///< when there are new ones
};

}  // namespace bowling
