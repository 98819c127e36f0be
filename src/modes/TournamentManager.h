// The tournament the player is in.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct TournamentStageInfo {
    int         nID = 0, nFrameCnt = 3;
    std::string strAssetID, strCodeName;
};

class TournamentManager : public OVSingleton<TournamentManager> {
public:
    std::shared_ptr<TournamentStageInfo> CurTournamentStageInfo;
};

}  // namespace bowling
