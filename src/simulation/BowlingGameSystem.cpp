/*
 * Holds the state of the running game and the result of the last one, and tells listeners through
 * events. PlayGame resets the counters, PlayRound and SetLastRoundInfo bracket each ordinary
 * throw, and EndGame stores the result. Each of them changes its fields first and raises its event
 * last, so a listener reads the new state. My own throws also feed the statistics and
 * achievements. The clock methods at the end derive times and shares from start times on the real
 * clock.
 */
#include "simulation/BowlingGameSystem.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/awards/AchievementManager.h"
#include "modes/stages/StageManager.h"
#include "modes/tournament/TournamentManager.h"

namespace bowling {

COMPONENT(BowlingGameSystem, Component)

BowlingGameSystem* BowlingGameSystem::Instance() {
    // Creates the object on first use; Wake registers it.
    if (BowlingGameSystem* existing = Existing()) return existing;
    return Object::Create("BowlingGameSystem")->Add<BowlingGameSystem>();
}

// Leaves the scores and winner of the last game alone, but its strikes and spares are gone from
// here on.
void BowlingGameSystem::PlayGame() {
    m_strikeCount = m_spareCount = m_strikeCombo = 0;
    m_totalPlayRoundCount = m_totalEndRoundCount = m_rewindCount = 0;

    m_isPlaying          = true;
    m_isOpenRewardCenter = false;
    // Half a round before the first one: PlayExtraRound adds 0.5 per throw, so the first pair
    // counts 1 and 1.5, and the next opens at 2.
    ExtraRoundCount      = 0.5f;
    MaxExtraRoundCount   = 0;

    const GameManager& game = *GameManager::Instance();
    if (game.IsWithFriendGame()) AchievementManager::Instance()->PlayWithFriend();
    // A bonus rate set before the start survives only against a found rival or a friend.
    if (const Rival rival = game.Rules().rival; rival != Rival::Found && rival != Rival::Friend) m_currentGameBonusRate = 0;
    gameBegun();
}

/// Only whoever has played to the end has played in that hall.
static void CountHall() {
    const auto cup = TournamentManager::Instance()->CurTournamentStageInfo;
    AchievementManager::Instance()->PlayAtStage(
        GameManager::Instance()->IsTournament() && cup ? cup->nID : StageManager::Instance()->CurrentStageId());
}

void BowlingGameSystem::EndGame(int myScore, int rivalScore, bool isMyPerfect, bool isAllPlayed, int winnerPID) {
    m_lastMyScore       = myScore;
    m_lastRivalScore    = rivalScore;
    m_isLastMyPerfect   = isMyPerfect;
    m_isLastAllPlayed   = isAllPlayed;
    m_lastGameWinnerPID = winnerPID;
    m_isPlaying         = false;
    // Moves the rematch mark from the running game to the last one and clears it, so the next game
    // needs its own call of ReMatch.
    m_isLastGameRematch = std::exchange(m_isRematch, false);
    if (isAllPlayed) CountHall();
    gameEnded();
}

void BowlingGameSystem::PlayRound() {
    ++m_totalPlayRoundCount;
    m_playRoundTime = TimeHelper::realtimeSinceStartup();
    throwBegun();
}

// Restarts the turn clock like PlayRound, but leaves the count of throws begun as it is.
void BowlingGameSystem::PlayExtraRound() {
    ExtraRoundCount += 0.5f;
    m_playRoundTime = TimeHelper::realtimeSinceStartup();
    throwBegun();
}

void BowlingGameSystem::SetLastRoundInfo(BowlingPlayer* lastRoundPlayer) {
    m_lastRoundPlayer = lastRoundPlayer;
    ++m_totalEndRoundCount;
    // Throws of others, or a null player, raise the end count and the event but touch no
    // statistics.
    if (lastRoundPlayer && lastRoundPlayer->IsMine()) CountThrow(lastRoundPlayer->ScoreBoard());
    throwRecorded();
}

void BowlingGameSystem::CountThrow(const BowlingScoreBoard& board) {
    AccountStatisticsManager& statistics   = *AccountStatisticsManager::Instance();
    AchievementManager&       achievements = *AchievementManager::Instance();
    const auto*               frame        = board.CurrentFrameInfo();
    // Without a current frame the throw is neither strike nor spare, and so ends the combo.
    const bool                isStrike = frame && frame->IsLastStrike, isSpare = frame && frame->IsLastSpare;
    // Strike, strike, spare gives 1, 2, 0.
    m_strikeCombo = isStrike ? m_strikeCombo + 1 : 0;
    if (isStrike) {
        ++m_strikeCount;
        // The statistics go first, because the achievements are given the totals they hold
        // afterwards.
        statistics.Strike(m_strikeCombo);
        achievements.Strike(statistics.StrikeCount);
        achievements.StrikeCombo(statistics.StrikeCombo);
    } else if (isSpare) {
        ++m_spareCount;
        statistics.Spare();
        achievements.Spare(statistics.SpareCount);
    }
    // The awards for scores are for ten pins, frame by frame.
    const GameRules& rules = GameManager::Instance()->Rules();
    if (rules.pinCount == 10 && !rules.isQuickfire) achievements.Score(board.TotalScore());
}

// Comes before the game starts: PlayGame keeps the mark and EndGame uses it up.
void BowlingGameSystem::ReMatch() {
    m_isRematch            = true;
    m_currentGameBonusRate = 0;
    AchievementManager::Instance()->Rematch();
}

void BowlingGameSystem::SetCurrentGameChip(int64_t entryChip, int64_t winChip, int64_t finalWinChip) {
    m_currentGameEntryChip  = entryChip;
    m_currentGameWinChip    = winChip;
    CurrentGameFinalWinChip = finalWinChip;
}

bool BowlingGameSystem::IsLastWin() const {
    return !IsLastDraw() && m_lastGameWinnerPID == AccountManager::Instance()->PID;  // who is signed out has no number either
}

// ---- clocks --------------------------------------------------------------------------------------------------------

float BowlingGameSystem::RoundTime() const { return TimeHelper::realtimeSinceStartup() - m_playRoundTime; }
float BowlingGameSystem::QuickfireTime() const { return TimeHelper::realtimeSinceStartup() - m_playQuickfireTime; }
void  BowlingGameSystem::SetQuickfireStartTime(float fDelayTime) {
     // Sets the start back, so that with a delay of 3 QuickfireTime reads 3 at once.
     m_playQuickfireTime = TimeHelper::realtimeSinceStartup() - fDelayTime;
}

float BowlingGameSystem::TurnWarningTime() const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const auto bonus = static_cast<float>(AccountManager::Instance()->IsBeginner() ? config.TutorialTurnTimeBonusRate() : 1);
    // 65% of the turn: a limit of 20 seconds warns at 13, and a beginner's bonus rate of 2 would
    // make it 26.
    return 0.65f * config.RoundLimitPeriod() * bonus;
}

// 5 of 20 seconds passed gives 0.75. Overtime gives 0, and so does a limit of 0 or less, which
// also avoids dividing by zero.
static float ShareLeft(float passed, float limit) { return limit > 0 ? std::clamp((limit - passed) / limit, 0.f, 1.f) : 0; }

float BowlingGameSystem::RemainRoundTime01(float fAddTime, float fMultiply) const {
    // The extra time is added before multiplying: 20 seconds with 5 more, times 2, makes 50.
    return ShareLeft(RoundTime(), (ShardConfigInfo::Instance()->RoundLimitPeriod() + fAddTime) * fMultiply);
}
// Despite its name, fAddTime is the whole limit here, not an addition to one.
float BowlingGameSystem::RemainQuickFireRoundTime(float fAddTime) const { return ShareLeft(QuickfireTime(), fAddTime); }

}  // namespace bowling
