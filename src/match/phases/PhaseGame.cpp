/*
 * Carries a match against one rival from the first turn to the result screen. On entering it hangs
 * its handlers on the server connection and starts play; from then on the server's reports record
 * throws, pass the turn and end the game. The phase sends only the player's own throws. Leaving
 * takes the handlers off again and may unlock the weekly challenge.
 */
#include "match/phases/PhaseGame.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "match/phases/MatchBooks.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "net/game/OVNetwork.h"
#include "protocol/Enums.h"
#include "services/ABTestManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"

namespace bowling {

COMPONENT(PhaseGame, PhaseOnlineMatch)

using CommonDefine::Phase;

void PhaseGame::OnEnter() {
    OpenMatch();
    OVNetwork& server       = *OVNetwork::Instance();
    server.NotifyPlayResult = Bind<&PhaseGame::OnNotifyPlayResult>(this);
    server.NotifyNextPlayer = Bind<&PhaseGame::OnNotifyNextPlayer>(this);
    server.NotifyGameResult = Bind<&PhaseGame::OnNotifyGameResult>(this);
    // The handlers above are in place by now, so a report that comes as soon as play begins finds
    // them.
    BowlingGameSystem::Instance()->PlayGame();
    BeginMatch();
    UpdateUserPing();
}

void PhaseGame::OnLeave(Phase) {
    OVNetwork& server       = *OVNetwork::Instance();
    // The connection is shared and outlives this phase; a handler left on it would still be called
    // after the match.
    server.NotifyPlayResult = nullptr;
    server.NotifyNextPlayer = nullptr;
    server.NotifyGameResult = nullptr;
    LeaveMatch();
    CloseMatch();
    StopAll();
    WeeklyChallengeUI::OpenTutorialChallenge = false;
    // Must come after the line above, which clears the flag that this call may set.
    UnlockChallenge();
}

/// Who has won his first match may try the weekly challenge.
void PhaseGame::UnlockChallenge() {
    AccountManager& account = *AccountManager::Instance();
    // Works once: LockChallenge is cleared below, so a later win stops here.
    if (!ABTestManager::Instance()->GetTutorialNewVersion() || !account.IsNewInstaller || !WeeklyChallengeUI::LockChallenge ||
        !BowlingGameSystem::Instance()->IsLastWin())
        return;
    WeeklyChallengeUI::LockChallenge         = false;
    WeeklyChallengeUI::OpenTutorialChallenge = true;
    account.OnTutorialWin();
}

// ---- throws --------------------------------------------------------------------------------------------------------

/// The rival's throw is reported by his own game.
void PhaseGame::EndRound() {
    // The throw is stopped on both players' turns, and only the report depends on whose turn it
    // is.
    const bool isGutter = StopThrow();
    if (m_currentPlayer->IsMine()) ReportThrow(isGutter);
}

void PhaseGame::OnNotifyPlayResult(int, int, int btPinFallCount, const std::vector<bool>& pinStates, bool isGutter) {
    RecordThrow(btPinFallCount, pinStates, isGutter);
}

// ---- the end -------------------------------------------------------------------------------------------------------

void PhaseGame::OnNotifyGameResult(eLaneEndType btEndType, int nWinnerPID, int64_t entryChip, uint8_t,
                                   const CPCWeeklyChallengeStatistics_CS&, const CPCFriendBattleStatistics_CS&,
                                   const CPCNormalBattleStatistics_CS&) {
    EndGame(btEndType, nWinnerPID, entryChip);
}

void PhaseGame::EndGame(eLaneEndType endType, int winnerPID, int64_t nextEntryChip) {
    int  myScore = 0, rivalScore = 0;
    bool isPerfect = false;
    // The totals are only passed on. Who won is decided by winnerPID, so 180 against 165 says
    // nothing here about the winner.
    for (const BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers()) {
        const BowlingScoreBoard& board            = player->ScoreBoard();
        (player->IsMine() ? myScore : rivalScore) = board.TotalScore();
        // A perfect game counts only over the full ten frames; a faultless game of five leaves
        // this false.
        if (player->IsMine()) isPerfect = board.IsPerfectGame() && board.MaxFrame() == 10;
    }
    m_isAllPlayed           = endType == eLaneEndType::eLaneEndType_ShowDown;
    BowlingGameSystem& game = *BowlingGameSystem::Instance();
    game.EndGame(myScore, rivalScore, isPerfect, m_isAllPlayed, winnerPID);
    game.SetNextGameEntryChip(nextEntryChip);
    BowlingPlayerManager::Instance()->EndGame(false);
    PhaseManager::Instance()->ChangePhase(Phase::GameResult);
}

}  // namespace bowling
