/*
 * Plays a whole game without a server, in three phases that follow one another. StartOffline picks
 * mode and stage, the ready phase puts a single player at the lane, and the game phase decides by
 * itself what the server would otherwise decide about each throw. The result phase then compares
 * the score with the goal of the challenge. The phases hand nothing to each other directly: score,
 * challenge and player pass through the shared managers.
 */
#include "match/phases/PhaseOfflineGame.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "match/phases/MatchSetup.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "modes/challenge/PanelPopupSingleClear.h"
#include "modes/challenge/PanelPopupSingleFailed.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseOfflineGameReady, PhaseBase)
COMPONENT(PhaseOfflineGame, PhaseMatch)
COMPONENT(PhaseOfflineGameResult, PhaseBase)

using CommonDefine::Phase;

// The change of phase comes last, because the ready phase reads the loaded account as soon as it
// is entered. The challenge set here is asked for again at the end, when the result phase looks up
// the goal.
void PhaseOfflineGame::StartOffline() {
    constexpr int offlineStage = 18, offlineChallenge = 1;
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
    if (const auto paths = Prefabs().bowlingNetworkObjects()) paths->Init(true);

    // The one player is built from the account, with the id of the game serving as both UID and
    // name. Ball, pins and lane are the defaults of the configuration.
    PlayerInfo me;
    me.UID = me.Name = account.GameID();
    me.PID           = account.PID;
    me.ActorID       = account.ActorID;
    me.Level         = account.Level;
    me.BallId        = config.DefalutBallID();
    me.PinId         = config.DefalutPinID();
    me.LaneId        = config.DefalutLaneID();
    ReadyAlley(me);
    BowlingPlayerManager::Instance()->PlayGame(true, 0);
    BowlingGameSystem::Instance()->SetCurrentGameChip(0, 0, 0);
    HurdleManager::Instance()->StartGame({{1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}});
    Prefabs().bowlingPins()->SetPinSet(0);
    BowlingPlayerManager::Instance()->CurrentPlayer()->SetPlayerLane();
    Prefabs().bowlingCamera()->AwaitRound();
    // The phase may be left during this half second, so PlayGame checks IsEnter before it moves
    // on.
    CallLater<&PhaseOfflineGameReady::PlayGame>(0.5f);
}

void PhaseOfflineGameReady::PlayGame() {
    if (IsEnter()) PhaseManager::Instance()->ChangePhase(Phase::OfflineGame);
}

// ---- the game ------------------------------------------------------------------------------------------------------

void PhaseOfflineGame::OnEnter() {
    Prefabs().bowlingPins()->SetActiveNetworkObject(false);
    StageManager::Instance()->PlayGame();
    BowlingGameSystem::Instance()->PlayGame();
    AccountManager::Instance()->PlayGame();
    // Last, because it already sets up the first frame and calls OnFrame, so the systems above
    // have to be running by then.
    BeginMatch();
}

void PhaseOfflineGame::OnLeave(Phase) {
    Prefabs().bowlingCamera()->EndGame();
    StageLoader::Instance()->StageEndGame(false);
    LeaveMatch();
    AccountManager::Instance()->EndGame();
}

// OnFrame comes for each new frame, but the intro belongs to the first alone.
void PhaseOfflineGame::OnFrame() {
    if (m_currentPlayer->CurrentFrame() == 1) gameUI->PlayIntro();
}

// Counts the throw from the pins themselves and then names the same player again.
// OnNotifyNextPlayer thus opens a new frame if this one is complete and otherwise leaves the
// remaining pins. Reaching the last frame is not enough to end the game: its throws have to be
// finished too.
void PhaseOfflineGame::EndRound() {
    const bool         isGutter = StopThrow();
    const BowlingPins& pins     = *Prefabs().bowlingPins().Get();
    RecordThrow(pins.FallCount(), pins.PinState(), isGutter);
    if (m_currentPlayer->IsMaxFrame() && m_currentPlayer->IsFrameComplete()) return EndGame();
    OnNotifyNextPlayer(m_currentPlayer->PID);
    gameUIScore->EndRound();
}

void PhaseOfflineGame::EndGame() {
    const BowlingScoreBoard& board     = m_currentPlayer->ScoreBoard();
    // A flawless board counts as a perfect game only over 10 frames; a shorter one, say of 5, does
    // not.
    const bool               isPerfect = board.IsPerfectGame() && board.MaxFrame() == 10;
    // The total is handed over before the phase changes, since the result phase asks the game
    // system for the score.
    BowlingGameSystem::Instance()->EndGame(board.TotalScore(), 0, isPerfect, true, 0);
    BowlingPlayerManager::Instance()->EndGame(false);
    if (const auto paths = Prefabs().bowlingNetworkObjects()) paths->StopControl();
    m_isAllPlayed = true;
    HurdleSetManager::Instance()->UnloadCurrentHurdleSet();
    PhaseManager::Instance()->ChangePhase(Phase::OfflineGameResult);
}

// ---- the result ----------------------------------------------------------------------------------------------------

void PhaseOfflineGameResult::OnEnter() {
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer());
    const int goal = WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(GameManager::Instance()->CurChallengeID);
    // Reaching the goal is enough: with a goal of 150, a score of 150 clears the challenge and 149
    // fails it.
    if (BowlingGameSystem::Instance()->LastMyScore() >= goal) return UIPopupPanelManager::Play(Prefabs().panelPopupSingleClear());
    Prefabs().panelPopupSingleFailed()->SetClearScore(goal);
    UIPopupPanelManager::Play(Prefabs().panelPopupSingleFailed());
}

// Which of the two was shown is not remembered, so both are sent out.
void PhaseOfflineGameResult::OnLeave(Phase) {
    Prefabs().panelPopupSingleClear()->OutNow();
    Prefabs().panelPopupSingleFailed()->OutNow();
}

}  // namespace bowling
