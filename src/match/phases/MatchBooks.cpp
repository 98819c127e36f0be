/*
 * Books a match against somebody for statistics, achievements and the game centre. Begin registers
 * the rival at the start; End reads the outcome from BowlingGameSystem and passes it on with the
 * rival's details. The statistics come first, because the achievements take their totals from
 * them.
 */
#include "match/phases/MatchBooks.h"

#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/awards/AchievementManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/network/GameCenterManager.h"

namespace bowling::MatchBooks {

/// Nobody has no name.
static PlayerInfo Rival() {
    const BowlingPlayer* rival = BowlingPlayerManager::Instance()->GetPlayerInfo(false);
    // Without a rival an empty PlayerInfo is returned, so callers can read its fields unchecked.
    return rival ? PlayerInfo(*rival) : PlayerInfo();
}

void Begin() {
    const PlayerInfo rival = Rival();
    AccountStatisticsManager::Instance()->PlayGame(rival.IsFacebookLogin, rival.FacebookId, rival.Name);
}

/// The server's awards count those of all modes.
static int AllWins(const AccountStatisticsManager& mine) {
    return mine.TotalWinCount + mine.TournamentWonCnt + mine.TrickShotWonCnt + mine.Pin100WonCnt + mine.QuickFireWonCnt;
}

void End() {
    if (!AccountManager::Instance()->PID) return;  // the line was cut, and he is signed out
    const BowlingGameSystem&  game         = *BowlingGameSystem::Instance();
    AccountStatisticsManager& statistics   = *AccountStatisticsManager::Instance();
    AchievementManager&       achievements = *AchievementManager::Instance();
    const bool                isCup        = GameManager::Instance()->IsTournament();
    const PlayerInfo          rival        = Rival();
    // A cup match enters the statistics with 0 chips won, whatever the game system holds.
    statistics.EndGame(game.IsLastGameRematch(), game.IsLastWin(), game.IsLastDraw(), game.IsLastMyPerfectGame(),
                       isCup ? 0 : game.CurrentGameFinalWinChip, rival.IsFacebookLogin, rival.FacebookId, rival.Name);
    // By now the win totals and the streak include this game. A draw is left out, since
    // IsLastWin() alone could not tell it from a defeat.
    if (!game.IsLastDraw()) achievements.EndGame(game.IsLastWin(), AllWins(statistics), statistics.CurrentWinStreak);
    if (game.IsLastAllPlayed()) achievements.PlayToTheEnd();
    if (isCup) achievements.EndTournamentMatch(game.IsLastWin());
    achievements.TotalWinning(statistics.TotalWinningChip);
    if (game.IsLastWin() && GameManager::Instance()->IsWithFriendGame()) achievements.PlayWithFriend_Win();
    GameCenterManager::Instance()->ReportScore(game.LastMyScore());
}

}  // namespace bowling::MatchBooks
