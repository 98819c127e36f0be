/*
 * Plays a game alone on one fixed stage, in three phases. StartOffline sets mode, challenge and
 * stage and enters the ready phase, which resets lane and players and moves on after half a
 * second. In the game phase EndRound books each throw, then either gives the ball back to the same
 * player or, after the last frame, calls EndGame. That leaves the score with BowlingGameSystem,
 * where the result phase picks it up and measures it against the goal of the challenge.
 */
#include "match/PhaseOfflineGame.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/EquipmentManager.h"
#include "match/GameUIBase.h"
#include "match/GameUIScoreBase.h"
#include "match/OwnPlayer.h"
#include "modes/HurdleManager.h"
#include "modes/HurdleSetManager.h"
#include "modes/PanelPopupSingleClear.h"
#include "modes/PanelPopupSingleFailed.h"
#include "modes/QuestionBoxManager.h"
#include "modes/StageLoader.h"
#include "modes/StageManager.h"
#include "modes/WeeklyChallengeScore.h"
#include "rewards/AchievementUI.h"
#include "simulation/BowlingCamera.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/BowlingNetworkObjects.h"
#include "simulation/BowlingPins.h"
#include "simulation/BowlingPlayerManager.h"
#include "simulation/BowlingRail.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseOfflineGameReady, PhaseBase)
COMPONENT(PhaseOfflineGame, PhaseMatch)
COMPONENT(PhaseOfflineGameResult, PhaseBase)

using CommonDefine::Phase;

static PrefabManager& Lane() { return *PrefabManager::Instance(); }

void PhaseOfflineGame::StartOffline() {
    constexpr int offlineStage = 18, offlineChallenge = 1;
    // All of this is set before the phase changes; the challenge id is needed to the very end, as
    // the result phase looks up its goal by it.
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OffLineGame);
    GameManager::Instance()->CurChallengeID = offlineChallenge;
    AccountManager::Instance()->LoadOffline();
    StageManager::Instance()->SetStageIndex(offlineStage, CommonDefine::StageObjectKeys::My,
                                            EquipmentManager::Instance()->CurrentLaneId());
    PhaseManager::Instance()->ChangePhase(Phase::OfflineGameReady);
}

// ---- getting ready -------------------------------------------------------------------------------------------------

void PhaseOfflineGameReady::OnEnter() {
    const AccountManager&  account = *AccountManager::Instance();
    const ShardConfigInfo& config  = *ShardConfigInfo::Instance();
    BowlingPlayerManager&  players = *BowlingPlayerManager::Instance();
    HurdleManager&         lane    = *HurdleManager::Instance();
    // The network objects may be absent, so they are checked for here and again in EndGame.
    if (const auto paths = Lane().bowlingNetworkObjects()) paths->Init(true);
    players.Clear();
    lane.SetBowlingRail(Lane().bowlingRail());
    lane.ReadyGame();
    QuestionBoxManager::Instance()->ReadyGame();

    // The player goes by his UID instead of a name, and gets ball, pins and lane from the config's
    // defaults. The result phase replaces this entry with OwnPlayer().
    PlayerInfo me;
    me.UID = me.Name = account.UID;
    me.PID           = account.PID;
    me.ActorID       = account.ActorID;
    me.Level         = account.Level;
    me.BallId        = config.DefalutBallID();
    me.PinId         = config.DefalutPinID();
    me.LaneId        = config.DefalutLaneID();
    players.SetPlayerInfo(me);

    Lane().bowlingRail()->ReadyGame();
    players.PlayGame(true, 0);
    BowlingGameSystem::Instance()->SetCurrentGameChip(0, 0, 0);
    lane.StartGame({{1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}});
    CallLater<&PhaseOfflineGameReady::PlayGame>(0.5f);
}

void PhaseOfflineGameReady::PlayGame() {
    // The phase may have been left during the half second; a late call must not start the game
    // then.
    if (IsEnter()) PhaseManager::Instance()->ChangePhase(Phase::OfflineGame);
}

// ---- the game ------------------------------------------------------------------------------------------------------

void PhaseOfflineGame::OnEnter() {
    Lane().bowlingPins()->SetActiveNetworkObject(false);
    StageManager::Instance()->PlayGame();
    BowlingGameSystem::Instance()->PlayGame();
    AccountManager::Instance()->PlayGame();
    BeginMatch();
}

void PhaseOfflineGame::OnLeave(Phase) {
    // Belongs here and not in EndGame, so that it also happens when the phase is left before the
    // game is over.
    Lane().bowlingCamera()->EndGame();
    StageLoader::Instance()->StageEndGame(false);
    LeaveMatch();
    AccountManager::Instance()->EndGame();
}

void PhaseOfflineGame::OnFrame() {
    if (m_currentPlayer->CurrentFrame() == 1) gameUI->PlayIntro();
}

void PhaseOfflineGame::EndRound() {
    const bool         isGutter = StopThrow();
    const BowlingPins& pins     = *Lane().bowlingPins().Get();
    m_nextPinStates             = pins.PinState();
    m_currentPlayer->EndRound(pins.FallCount(), isGutter);
    BowlingGameSystem::Instance()->SetLastRoundInfo(m_currentPlayer);
    // Both conditions are needed: the last frame can still have throws to come, as a strike in the
    // tenth frame brings two more. Returning here also skips handing on the ball.
    if (m_currentPlayer->IsMaxFrame() && m_currentPlayer->IsFrameComplete()) return EndGame();
    // There is nobody else, so the player's own PID is announced as the next one.
    OnNotifyNextPlayer(m_currentPlayer->PID);
    gameUIScore->EndRound();
}

void PhaseOfflineGame::EndGame() {
    const BowlingScoreBoard& board     = m_currentPlayer->ScoreBoard();
    // A shorter board does not count: five frames of strikes are not a perfect game here, as
    // MaxFrame() is not 10.
    const bool               isPerfect = board.IsPerfectGame() && board.MaxFrame() == 10;
    // Comes before the phase change below, because the result phase asks BowlingGameSystem for the
    // score as soon as it is entered.
    BowlingGameSystem::Instance()->EndGame(board.TotalScore(), 0, isPerfect, true, 0);
    BowlingPlayerManager::Instance()->EndGame(false);
    if (const auto paths = Lane().bowlingNetworkObjects()) paths->StopControl();
    m_isAllPlayed = true;
    HurdleSetManager::Instance()->UnloadCurrentHurdleSet();
    PhaseManager::Instance()->ChangePhase(Phase::OfflineGameResult);
}

// ---- the result ----------------------------------------------------------------------------------------------------

void PhaseOfflineGameResult::OnEnter() {
    AchievementUI::CanShowBanner(true);
    AchievementUI::CanShowPopup(false);
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer());
    // Reaching the goal is enough: with a goal of 100, a score of 100 clears the stage and 99
    // fails. Only the failure panel is told the goal, and before it is played.
    const int goal = WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(GameManager::Instance()->CurChallengeID);
    if (BowlingGameSystem::Instance()->LastMyScore() >= goal) return UIPopupPanelManager::Play(Lane().panelPopupSingleClear());
    Lane().panelPopupSingleFailed()->SetClearScore(goal);
    UIPopupPanelManager::Play(Lane().panelPopupSingleFailed());
}

void PhaseOfflineGameResult::OnLeave(Phase) {
    // OnEnter opened just one of the two, but which one is not remembered, so both are taken away.
    Lane().panelPopupSingleClear()->OutNow();
    Lane().panelPopupSingleFailed()->OutNow();
}

}  // namespace bowling
