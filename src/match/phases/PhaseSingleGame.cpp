/*
 * Takes one stage from joining a lane to the popup with its outcome. The ready phase watches the
 * lane's state in Step, answers it, and starts the game when the state says so. The playing phase
 * records each throw itself besides reporting it, goes on without waiting, and returns to an
 * earlier frame when the server agrees. The final message leaves the score in BowlingGameSystem
 * and its kind of ending in the static bIsEndPlay, from which the result phase chooses its popup;
 * a tutorial skips that popup and goes straight back.
 */
#include "match/phases/PhaseSingleGame.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/define/Shop.h"
#include "data/equipment/EffectManager.h"
#include "match/phases/AfterGamePopups.h"
#include "match/phases/MatchSetup.h"
#include "match/score/GameUIBase.h"
#include "match/score/GameUIScoreBase.h"
#include "match/score/PanelScore3LineBase.h"
#include "modes/challenge/PanelPopupSingleClear.h"
#include "modes/challenge/PanelPopupSingleFailed.h"
#include "modes/challenge/PanelPopupSingleStageSuccess.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/stages/StageManager.h"
#include "protocol/Enums.h"
#include "services/ABTestManager.h"
#include "shop/offers/HotDealManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseSingleGameReady, PhaseBase)
COMPONENT(PhaseSingleGame, PhaseOnlineMatch)
COMPONENT(PhaseSingleGameResult, PhaseBase)

using CommonDefine::Phase;

static OVNetwork& Server() { return *OVNetwork::Instance(); }

// ---- joining -------------------------------------------------------------------------------------------------------

void PhaseSingleGameReady::OnEnter() {
    Switch(m_ObjLoading, false);
    Prefabs().bowlingNetworkObjects()->Init(true);
    // Starting from None, a lane that is not joined yet counts as no change. Otherwise ChangeState
    // would take it for a lane that was lost and send the player back to the menu.
    m_lastLaneState = LaneState::None;
    m_isLeaveLane   = false;
    ReadyAlley(OwnPlayer(RankingType::Single));
    Prefabs().bowlingCamera()->AwaitRound();  // on a long line one sees the lane before the first turn
    Server().InitGame();
    Server().JoinLaneAck = Bind<&PhaseSingleGameReady::JoinLaneAck>(this);
    Server().JoinLane(CommonDefine::GameMode::Single, StageManager::Instance()->CurrentStageId(), true,
                      GameManager::Instance()->CurChallengeID);
}

void PhaseSingleGameReady::Step() {
    const LaneState state = Server().CurrentLaneState();
    if (state != m_lastLaneState) ChangeState(state);
    // ChangeState may just have moved on to the game, and then the rest no longer concerns this
    // phase.
    if (!IsEnter()) return;
    if (m_isLeaveLane) return PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
    if (m_lastLaneState != LaneState::Ready) return;
    // Sent on each step for as long as the lane stays Ready, whereas WaitAction is answered once,
    // on the change.
    Server().GameReadyComplete();
    Switch(m_ObjLoading, true);
}

void PhaseSingleGameReady::ChangeState(LaneState state) {
    m_lastLaneState = state;
    if (state == LaneState::None) m_isLeaveLane = true;
    if (state == LaneState::WaitAction) Server().GameReadyActionComplete();
    if (state == LaneState::Game) PhaseManager::Instance()->ChangePhase(Phase::SingleGame);
}

void PhaseSingleGameReady::JoinLaneAck(bool isSuccess, int) {
    // The exchange comes last, so the flag is set only by a failed join while this phase is
    // active, and the lane is left just once. The next Step sees the flag and goes to the menu.
    if (isSuccess || !IsEnter() || std::exchange(m_isLeaveLane, true)) return;
    Server().LeaveLane();
}

// ---- playing -------------------------------------------------------------------------------------------------------

void PhaseSingleGame::OnEnter() {
    PanelSingleMap::bClearGame = WeeklyChallengeInfo::Instance()->CheckClearLastStage();
    m_bIsFirstStartUI          = true;
    // A game left with an item still in hand keeps its entries, and they would be played on the
    // first ball of this one.
    m_itemsOnBall.clear();
    m_bIsTutorial = WeeklyChallengeUI::IsFirstSteps();  // before the first frame places its obstacles
    OpenMatch();
    Server().NotifyGameResult = Bind<&PhaseSingleGame::OnNotifyGameResult>(this);
    Server().RollBackFrameAck = Bind<&PhaseSingleGame::OnRollBackFrameAck>(this);
    BowlingGameSystem::Instance()->ResetLastRoundPlayer();
    BowlingGameSystem::Instance()->PlayGame();
    BeginMatch();
}

void PhaseSingleGame::OnLeave(Phase) {
    Server().NotifyGameResult = nullptr;
    Server().RollBackFrameAck = nullptr;
    LeaveMatch();
    CloseMatch();
    // The result phase reads this on entering. It carries the answer taken at the start, since the
    // game just played may have changed what IsFirstSteps would say.
    WeeklyChallengeUI::EndTutorialChallenge = m_bIsTutorial;
}

void PhaseSingleGame::OnFrame() {
    const auto preset = HurdleManager::Instance()->GetHurdleInfo(m_currentPlayer->CurrentFrame());
    if (auto* ui = dynamic_cast<SingleGameUI*>(gameUI.Get()); ui && preset) ui->CheckSingleHurdle(preset->id);
}

void PhaseSingleGame::OnTurn() {
    // A frame taken back brings a new turn, but not the intro again.
    if (std::exchange(m_bIsFirstStartUI, false)) gameUI->PlayIntro();
}

void PhaseSingleGame::UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt) {
    PhaseOnlineMatch::UseItemAck(nPID, bResult, nItemID, nRemainCnt);
    // Remembered until the ball is thrown; as a set, it holds an item used twice only once.
    if (bResult) m_itemsOnBall.insert(nItemID);
}

/// Whoever has taken back a frame with such a ball in his hand has paid for it, and gets it again.
void PhaseSingleGame::AnnounceThrow() {
    PhaseOnlineMatch::AnnounceThrow();
    // PlayItem is called directly, past UseItemAck, so neither the account's count nor the
    // achievements are touched again. After an ordinary throw the set is empty and nothing is
    // repeated.
    for (const int item : m_itemsOnBall) PlayItem(item);
}

bool PhaseSingleGame::IsOver() const { return m_currentPlayer->IsMaxFrame() && m_currentPlayer->IsFrameComplete(); }

/// After the last frame the server says that the game is over.
void PhaseSingleGame::EndRound() {
    // The order matters. The items are spent with the ball, the server hears of the throw before
    // the own board does, and IsOver can be asked only after RecordThrow, because it looks at
    // whether the last frame is complete.
    const bool isGutter = StopThrow();
    m_itemsOnBall.clear();
    ReportThrow(isGutter);
    const BowlingPins& pins = *Prefabs().bowlingPins().Get();
    RecordThrow(pins.FallCount(), pins.PinState(), isGutter);
    if (!IsOver()) OnNotifyNextPlayer(m_currentPlayer->PID);
    gameUIScore->EndRound();
}

void PhaseSingleGame::OnNotifyGameResult(eLaneEndType btEndType, int, int64_t, uint8_t, const CPCWeeklyChallengeStatistics_CS&,
                                         const CPCFriendBattleStatistics_CS&, const CPCNormalBattleStatistics_CS&) {
    const BowlingScoreBoard& board     = m_currentPlayer->ScoreBoard();
    // A perfect board counts only over the full ten frames; a perfect stage of 3 frames is
    // reported as not perfect.
    const bool               isPerfect = board.IsPerfectGame() && board.MaxFrame() == 10;
    // Two separate judgements: this one comes from the own board and decides in CloseMatch about
    // the recorder, while bIsEndPlay below comes from the server and decides about the result.
    m_isAllPlayed                      = IsOver();
    BowlingGameSystem::Instance()->EndGame(board.TotalScore(), 0, isPerfect, true, 0);
    BowlingPlayerManager::Instance()->EndGame(false);
    // Set before the phase changes, since the result phase reads it as it enters.
    PhaseSingleGameResult::bIsEndPlay = btEndType == eLaneEndType::eLaneEndType_ShowDown;
    PhaseManager::Instance()->ChangePhase(Phase::SingleGameResult);
}

void PhaseSingleGame::OnRollBackFrameAck(bool bResult, int nStartFrameIdx, bool bIsSkillRollBack) {
    if (!bResult) return;
    // The boards go back before the new round begins and before the score display is updated, so
    // that both start from the earlier frame.
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->Players()) player->RewindFrame(nStartFrameIdx);
    StopThrow();              // he had the ball already
    gameUIScore->RollBall();  // and its announcement may still be shown
    m_currentPlayer->BallVisible(false);
    PlayRound(true);
    BowlingGameSystem::Instance()->PlayRewind();
    gameUIScore->UpdateNow();
    if (const auto board = Prefabs().panelScore3Line(); board && board->IsActive()) board->In();
    // The rewind itself is not put into m_itemsOnBall, so the next announcement does not repeat
    // it. Only a skill is counted down here, and not below zero.
    if (!bIsSkillRollBack) return PlayItem(static_cast<int>(CommonDefine::InGameItem::Rewind));
    const auto skill = EffectManager::Instance()->GetInGameSkill(m_currentPlayer->PID, eEffectSkillType::PlayRewind);
    if (skill) skill->nUseCnt = std::max(skill->nUseCnt - 1, 0);
    PlaySkill(eEffectSkillType::PlayRewind);
}

// ---- the result ----------------------------------------------------------------------------------------------------

void PhaseSingleGameResult::OnEnter() {
    m_isPopupCheck = m_isLeave = false;
    if (WeeklyChallengeUI::EndTutorialChallenge) {
        // The tutorial shows no result popup. With this flag set Step skips PopupCheck, and since
        // BackBtnClick sets m_isLeave, the next Step finds no popup and goes to the menu.
        m_isPopupCheck                            = true;
        WeeklyChallengeUI::TutorialChallengeClear = bIsEndPlay;
        if (!bIsEndPlay) GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::Invalid);
        return BackBtnClick();
    }
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer(RankingType::Single));
    PlayResult();
}

void PhaseSingleGameResult::PlayResult() {
    const int      goal    = WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(GameManager::Instance()->CurChallengeID);
    const int      score   = BowlingGameSystem::Instance()->LastMyScore();
    // With a goal of 120, a finished game of 120 is clear and one of 119 is not; 130 in a game
    // that was not played to the end fails too.
    const bool     isClear = bIsEndPlay && score >= goal;
    // Each of the three popups gets this same way back; it sets m_isLeave, without which Step
    // would stay in the result.
    const Action<> back    = Bind<&PhaseSingleGameResult::BackBtnClick>(this);
    HotDealManager::Instance()->SetLoseStageID(isClear ? -1 : 0);
    if (!isClear) {
        const auto failed = Prefabs().panelPopupSingleFailed();
        failed->SetSingleGameResult(back);
        failed->SetClearScore(goal);
        UIPopupPanelManager::Play(failed);
    } else if (ABTestManager::Instance()->GetChallengeNewRewardEnable()) {
        const auto success = Prefabs().panelPopupSingleStageSuccess();
        success->SetSingleGameResult(back);
        success->SetInfo(score);
        UIPopupPanelManager::Play(success);
    } else {
        Prefabs().panelPopupSingleClear()->SetSingleGameResult(back);
        UIPopupPanelManager::Play(Prefabs().panelPopupSingleClear());
    }
}

/// The one that is shown; none when it has gone.
UIPopupPanel* PhaseSingleGameResult::ResultPopup() const {
    for (UIPopupPanel* popup : std::initializer_list<UIPopupPanel*>{
             Prefabs().panelPopupSingleStageSuccess(), Prefabs().panelPopupSingleClear(), Prefabs().panelPopupSingleFailed()})
        if (popup && popup->IsActive()) return popup;
    return nullptr;
}

void PhaseSingleGameResult::Step() {
    const UIPopupPanel* popup = ResultPopup();
    // The further popups wait until the result has finished its animation, and m_isPopupCheck lets
    // them come once only.
    if (!m_isPopupCheck && popup && popup->IsStopAnimation()) PopupCheck();
    // BackBtnClick merely starts the way out; the phase changes when the result popup is no longer
    // active, so its closing can be seen.
    if (m_isLeave && !popup) PhaseManager::Instance()->ChangePhase(Phase::Mainmenu);
}

void PhaseSingleGameResult::PopupCheck() {
    m_isPopupCheck = true;
    AfterGamePopups::OpenFriendBattle();
    AfterGamePopups::OpenLevelUp();
    AfterGamePopups::OfferFriendBattle();
    AfterGamePopups::OpenHotDeals();
}

void PhaseSingleGameResult::BackBtnClick() {
    Server().LeaveLane();
    if (UIPopupPanel* popup = ResultPopup()) popup->Out();
    m_isLeave = true;
}

void PhaseSingleGameResult::OnLeave(Phase) {
    // When the phase is left in some other way the popup may still be open, and there is no time
    // for its closing animation.
    if (UIPopupPanel* popup = ResultPopup()) popup->OutNow();
}

}  // namespace bowling
