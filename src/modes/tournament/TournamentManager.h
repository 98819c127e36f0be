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
    int                                  m_nMyMatchID = 10000;  ///< 10000 for none
};

}  // namespace bowling
