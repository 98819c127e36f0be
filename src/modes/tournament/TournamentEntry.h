// The way into a cup, from whichever screen.
#pragma once

#include "modes/tournament/TournamentStageInfo.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class TournamentEntry : public OVSingleton<TournamentEntry> {
public:
    /// Asks the server for a place. When there is one, the bracket opens; when not, the player reads why.
    void Join(UIPopupPanel* asker, const TournamentStageInfoManager::Row& stage, int nRound);

private:
    void JoinTournamentAck(int nErrorCode);

    Ref<UIPopupPanel>               m_asker;
    TournamentStageInfoManager::Row m_selectStageInfo;
    int                             m_nSelectRound = 0;
};

}  // namespace bowling
