// The weekly jackpot games.
#pragma once

#include "engine/time/DateTime.h"

namespace bowling {

class JackpotKingUI {
public:
    inline static engine::DateTime RefreshJackpotKingPlayTime;       ///< the next game for chips, by the server's clock
    inline static bool             bIsViewADForJackpotKing = false;  ///< the game for a video was taken
    inline static bool             bStartSeason            = true;   ///< the season's opening was not shown yet
};

}  // namespace bowling
