// Before each match of a cup, and after the last one.
#pragma once

#include "core/CommonDefine.h"
#include "core/AudioManager.h"
#include "core/PhaseBase.h"

namespace bowling {

struct CTournamentMatchHistory;
enum class ECHANGE_SERVER_TYPE;

/// Shows the bracket while it fills and while others play, and goes on when the server begins the player's match.
class PhaseTournamentReady final : public PhaseBase {
    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;

    void    ShowBracket();
    Routine OnStartTournamentMatch();
    Routine UpdateTournamentReady();

    void OnNotifyTournamentMatchHistory(const CTournamentMatchHistory& match);
    void OnNotifyReadyToStartTournamentMatch(int nRemainStartSec);
    void OnNotifyStartTournamentMatch();
    void OnNotifyResultTournament();

    void BackBtnClick();
    void LeaveTournament();

    void    ChangeGameServerReq(ECHANGE_SERVER_TYPE type, const std::string& strServerIP, int ServerPort);
    Routine WaitChangeServerAndPlayGame(ECHANGE_SERVER_TYPE type);

    AudioManager::Clip m_StartGameAudioClip;
    FIELDS(m_StartGameAudioClip)
};

}  // namespace bowling
