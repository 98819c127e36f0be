// Minigame hub.
#pragma once

#include "core/define/Minigames.h"
#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMiniGamesMenu : public UIPopupPanel {
public:
    /// Whose lobby opens with the arcade, once: the player comes back from that game.
    inline static CommonDefine::MiniGameMode _eMiniGameMode = CommonDefine::MiniGameMode::None;

    // Games of the bowling rush that are left today: for chips and for a video.
    inline static int      BowlingRushRemainPlayCnt = 0, BowlingRushRemainViewADCnt = 0;
    inline static DateTime BowlingRushRefreshPlayTime;  ///< when there are new ones
};

}  // namespace bowling
