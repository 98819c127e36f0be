/*
 * Plays one match of a cup on top of the online match phase. The own player's throws are reported
 * to the server. Its answer is what records a throw and names the next thrower, or names nobody
 * when the match is over or tied. m_bIsExtraRound switches the overridden frame and throw steps
 * from those of the base class to the single throws that break a tie. The result of the match then
 * leads to the result phase, after a final only once the whole cup has been decided or the wait
 * has run out.
 */
#include "match/phases/PhaseTournament.h"

#include "core/PhaseManager.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/tournament/TournamentManager.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PhaseTournament, PhaseOnlineMatch)

using CommonDefine::Phase;

constexpr int   Pins       = 10;
constexpr float LongestEnd = 10;  // for the result of the cup to come after that of the final

static TournamentManager& Cup() { return *TournamentManager::Instance(); }
static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }

void PhaseTournament::OnEnter() {
    // PhaseTournamentReady reads both flags: a start flag left standing would send the player
    // straight into a match again, and IsNextRound makes it warn before he leaves. Only a win
    // before the final sets IsNextRound again.
    Cup().IsStartMatch = Cup().IsNextRound = false;
    OpenMatch();
    OVNetwork& server                         = *OVNetwork::Instance();
    server.NotifyResultTurnForTournament      = Bind<&PhaseTournament::OnNotifyResultTurnForTournament>(this);
    server.NotifyStartDeathMatchForTournament = Bind<&PhaseTournament::OnNotifyStartDeathMatchForTournament>(this);
    server.NotifyResultMatchForTournament     = Bind<&PhaseTournament::OnNotifyResultMatchForTournament>(this);
    server.NotifyResultTournament             = Bind<&PhaseTournament::OnNotifyResultTournament>(this);
    // A match that ended in single throws leaves this flag set, and nothing else in the class
    // clears it.
    m_bIsExtraRound                           = false;
    Game().SetCurrentGameChip(0, 0, 0);  // nothing is at stake but the cup
    Game().PlayGame();
    BeginMatch();
    m_isAllPlayed = true;
    UpdateUserPing();
}

void PhaseTournament::OnLeave(Phase) {
    OVNetwork& server                         = *OVNetwork::Instance();
    server.NotifyResultTurnForTournament      = nullptr;
    server.NotifyStartDeathMatchForTournament = nullptr;
    server.NotifyResultMatchForTournament     = nullptr;
    server.NotifyResultTournament             = nullptr;
    LeaveMatch();
    CloseMatch();
    StopAll();
    // The cup's result may have come before the timer ran out. Left pending, the call could fire
    // during another match entered within those ten seconds, where IsEnter() would be true again.
    Cancel<&PhaseTournament::GiveUpWaiting>();
}

// ---- throws --------------------------------------------------------------------------------------------------------

void PhaseTournament::EndRound() {
    // The throw is stopped whoever made it, but only the thrower's own game reports it.
    const bool isGutter = StopThrow();
    if (m_currentPlayer->IsMine()) ReportThrow(isGutter);
}

void PhaseTournament::SendThrow(int, bool isGutter) {
    // The count is taken from the rack and not from the parameter, so the pins must still be as
    // the throw left them.
    const BowlingPins& pins = *Prefabs().bowlingPins().Get();
    OVNetwork::Instance()->NotifyTurnScoreForTournament(pins.FallCount(), pins.PinState(), isGutter);
}

void PhaseTournament::OnNotifyResultTurnForTournament(int, int nNextActorID, int btPinFallCount,
                                                      const std::vector<bool>& pinStates, bool nIsGutter) {
    // Recording comes first, because a throw is booked to m_currentPlayer and SetNextPlayer may
    // pass the turn on.
    RecordThrow(btPinFallCount, pinStates, nIsGutter);
    if (nNextActorID != 0) SetNextPlayer(nNextActorID);  // else the match is over, or a tie
}

void PhaseTournament::SetNextPlayer(int nActorID) {
    const bool isNextPlayer = m_currentPlayer->ActorID != nActorID;
    // The same actor named again gets false, false: he throws on in his frame. During single
    // throws the second flag is true even then, since each of them begins with a whole rack.
    PassTurn(isNextPlayer, isNextPlayer || m_bIsExtraRound);
}

// ---- single throws after a tie -------------------------------------------------------------------------------------

void PhaseTournament::OnNotifyStartDeathMatchForTournament(int nPlayerActorID, int btDeathMatchRoundCnt) {
    Game().MaxExtraRoundCount = btDeathMatchRoundCnt;
    // Has to be set before SetNextPlayer, which reads it, and before the overridden steps open the
    // throw.
    m_bIsExtraRound           = true;
    SetNextPlayer(nPlayerActorID);
}

void PhaseTournament::OpenFrame() {
    if (!m_bIsExtraRound) return PhaseOnlineMatch::OpenFrame();
    m_currentPlayer->PlayExtraFrame(Pins);
    Prefabs().bowlingPins()->SetPinSet(0);
    if (m_currentPlayer->IsMine()) BowlingPlayRecorder::Instance()->PlayFrame(0);
    QuestionBoxManager::Instance()->ReadyGame();  // what nobody has picked up in the last frame is paid no more
    gameUI->StopQuestionBox();
}

void PhaseTournament::AnnounceFrame() {
    if (!m_bIsExtraRound) PhaseOnlineMatch::AnnounceFrame();
}

void PhaseTournament::AnnounceThrow() {
    if (!m_bIsExtraRound) return PhaseOnlineMatch::AnnounceThrow();
    Game().PlayExtraRound();
    gameUI->PlayExtraRound();
    gameUIScore->PlayExtraRound();  // it still shows how the last round has ended
    // The count can hold fractions, and the extra scores are cleared only at a whole number: 2.0
    // equals its floor and clears them, 1.5 does not and lets the scores of the running round
    // stand.
    if (Game().ExtraRoundCount == std::floor(Game().ExtraRoundCount)) BowlingPlayerManager::Instance()->InitExtraScore();
}

void PhaseTournament::CountThrow(int pinFallCount, bool isGutter) {
    if (!m_bIsExtraRound) return PhaseOnlineMatch::CountThrow(pinFallCount, isGutter);
    m_currentPlayer->EndExtraRound(pinFallCount, isGutter);
    Game().SetLastExtraRoundInfo(m_currentPlayer);
}

// ---- the end -------------------------------------------------------------------------------------------------------

void PhaseTournament::OnNotifyResultMatchForTournament(EWIN_TYPE eWinType, int i32WinnerActorID) {
    // Has to come first: IsLastWin() below tells of the match that EndGame has just booked. After
    // a final IsNextRound stays false, as OnEnter left it.
    EndGame(eWinType, i32WinnerActorID);
    if (Cup().ResultrRoundType == ETOURNAMENT_MATCH_TYPE::Final) return CallLater<&PhaseTournament::GiveUpWaiting>(LongestEnd);
    Cup().IsNextRound = Game().IsLastWin();
    PhaseManager::Instance()->ChangePhase(Phase::TournamentResult);
}

void PhaseTournament::EndGame(EWIN_TYPE eWinType, int i32WinnerActorID) {
    // On a draw the loop is skipped, so both scores and the winner go on as 0. Otherwise the
    // winner is translated from the server's actor id to a PID, and stays 0 if no player has that
    // actor id.
    int  myScore = 0, rivalScore = 0, winner = 0;
    bool isPerfect = false;
    if (eWinType != EWIN_TYPE::Draw)
        for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers()) {
            const BowlingScoreBoard& board            = player->ScoreBoard();
            (player->IsMine() ? myScore : rivalScore) = board.TotalScore();
            // A perfect game counts only over ten frames; a shorter match stays false however well
            // it was played.
            if (player->IsMine()) isPerfect = board.IsPerfectGame() && board.MaxFrame() == 10;
            if (player->ActorID == i32WinnerActorID) winner = player->PID;
            player->Stop();
        }
    Game().EndGame(myScore, rivalScore, isPerfect, true, winner);
    BowlingPlayerManager::Instance()->EndGame(false);
    Prefabs().bowlingNetworkObjects()->StopControl();
    gameUI->Stop();
    gameUIScore->Stop();
    AudioManager::Instance()->StopIngameBGM();
}

void PhaseTournament::OnNotifyResultTournament() { PhaseManager::Instance()->ChangePhase(Phase::TournamentResult); }

/// Without a result there is nothing to show, and no button here.
void PhaseTournament::GiveUpWaiting() {
    if (IsEnter()) PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
}

}  // namespace bowling
