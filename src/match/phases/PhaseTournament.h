// One match of a cup.
#pragma once

#include "core/CommonDefine.h"
#include "core/define/Player.h"
#include "match/phases/PhaseOnlineMatch.h"

namespace bowling {

enum class EWIN_TYPE;

/// The server counts the throws and names the next thrower by his actor id; single throws break a tie. After the final the phase
/// waits for the result of the whole cup.
class PhaseTournament final : public PhaseOnlineMatch {
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void EndRound() override;
    void SendThrow(int pinFallCount, bool isGutter) override;

    void OnNotifyResultTurnForTournament(int nCurActorID, int nNextActorID, int btPinFallCount,
                                         const std::vector<bool>& pinStates, bool nIsGutter);
    void SetNextPlayer(int nActorID);

    // ---- single throws after a tie: each has a whole rack, and no frame
    void OnNotifyStartDeathMatchForTournament(int nPlayerActorID, int btDeathMatchRoundCnt);
    void OpenFrame() override;
    void AnnounceFrame() override;
    void AnnounceThrow() override;
    void CountThrow(int pinFallCount, bool isGutter) override;

    void OnNotifyResultMatchForTournament(EWIN_TYPE eWinType, int i32WinnerActorID);
    void EndGame(EWIN_TYPE eWinType, int i32WinnerActorID);
    void OnNotifyResultTournament();
    void GiveUpWaiting();

    bool m_bIsExtraRound = false;
};

}  // namespace bowling
