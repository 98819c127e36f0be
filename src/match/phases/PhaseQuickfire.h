// A quick-fire match: both throw at once, as often as the time allows.
#pragma once

#include "core/CommonDefine.h"
#include "match/phases/PhaseOnlineMatch.h"

namespace bowling {

enum class eLaneEndType;

/// Every throw is a frame of its own, with a whole rack. The server adds up the scores, and its clock ends the match.
class PhaseQuickfire final : public PhaseOnlineMatch {
public:
    // ---- what the top bar hears
    inline static Action<bool, int> UpdateQuickfireScore;  ///< mine? the new total
    inline static Action<>          StartQuickfireTimer;

private:
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;

    // ---- the start, at the same moment for both
    void AwaitStart();
    void InvokeWaitStart();
    void InvokeGameStart();

    // ---- throws
    void OpenFrame() override;
    void EndRound() override;
    void SendThrow(int pinFallCount, bool isGutter) override;
    void UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt) override;
    void OnNotifyPlayQuickFireResult(int nPID, uint8_t btPinFallCount, bool isGutter, int nTotalScore);
    void OnNotifyOpponentPlayQuickFireResult(int nPID, int nOpponentPID, int nTotalScore);

    // ---- the end
    void OnNotifyQuickFireGameResult(eLaneEndType endType, int winnerPID, int winnerScore, int loserPID, int loserScore,
                                     int64_t nextEntryChip);
    void InvokeMoveNextPhase();

    Ref<BowlingPlayer> m_OpponentPlayer;
    int                m_nOldOpponentTotalScore = 0;
};

}  // namespace bowling
