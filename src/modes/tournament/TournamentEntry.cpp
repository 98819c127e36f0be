/*
 * Sends one request to join a cup and acts on the server's answer. Join keeps the panel, the stage
 * and the round, because the answer brings back nothing but an error code. A success leads to the
 * bracket phase, unless the panel has gone, in which case the place is given up again.
 */
#include "modes/tournament/TournamentEntry.h"

#include "core/CommonDefine.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "ui/PopupUI.h"

namespace bowling {

constexpr float LongestWait = 10;

void TournamentEntry::Join(UIPopupPanel* asker, const TournamentStageInfoManager::Row& stage, int nRound) {
    m_asker           = asker;
    m_selectStageInfo = stage;
    m_nSelectRound    = nRound;
    PopupUI::OpenTouchDefence(LongestWait);
    // Hung up before the request goes out, so that the answer finds it; the handler takes itself
    // down again.
    OVNetwork::Instance()->JoinTournamentAck = Bind<&TournamentEntry::JoinTournamentAck>(this);
    OVNetwork::Instance()->JoinTournamentReq(stage->nID, nRound);
}

/// Who is elsewhere by now does not want it any more, and gets his fee back.
void TournamentEntry::JoinTournamentAck(int nErrorCode) {
    OVNetwork::Instance()->JoinTournamentAck = nullptr;
    PopupUI::CloseTouchDefence();
    const auto code    = static_cast<COMMON_ERROR_CODE>(nErrorCode);
    // A panel that is null, inactive or already closing counts as gone: no message is shown over
    // another screen.
    const bool isShown = m_asker && m_asker->IsActive() && !m_asker->IsLeaving();
    if (code != COMMON_ERROR_CODE::ERROR_SUCCESS) {
        if (isShown) PopupUI::OpenServerMessage(LocalMgr::Get("Error_Title"), LocalMgr::Get(NameOf(code)));
        return;
    }
    if (!isShown) return OVNetwork::Instance()->NotifyLeaveTournament(-1, true);
    TournamentManager& cup = *TournamentManager::Instance();
    cup.SetStageIndex(m_selectStageInfo->nID, m_nSelectRound);
    cup.IsNextRound = true;
    cup.InitMatchData();
    PhaseManager::Instance()->ChangePhase(CommonDefine::Phase::TournamentReady);
}

}  // namespace bowling
