// A match against one rival, turn by turn.
#pragma once

#include "core/CommonDefine.h"
#include "match/phases/PhaseOnlineMatch.h"

namespace bowling {

enum class eLaneEndType;
struct CPCFriendBattleStatistics_CS;
struct CPCNormalBattleStatistics_CS;
struct CPCWeeklyChallengeStatistics_CS;

/// The server says what each throw was worth, who comes next and who has won.
class PhaseGame final : public PhaseOnlineMatch {
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void EndRound() override;

    void OnNotifyPlayResult(int nTargetPID, int btScore, int btPinFallCount, const std::vector<bool>& pinStates, bool isGutter);
    void OnNotifyGameResult(eLaneEndType btEndType, int nWinnerPID, int64_t entryChip, uint8_t btGameMode,
                            const CPCWeeklyChallengeStatistics_CS&, const CPCFriendBattleStatistics_CS&,
                            const CPCNormalBattleStatistics_CS&);
    void EndGame(eLaneEndType endType, int winnerPID, int64_t nextEntryChip);
    void UnlockChallenge();
};

}  // namespace bowling
