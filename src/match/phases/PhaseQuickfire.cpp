/*
 * Plays a race against the clock on two lanes side by side. OnEnter prepares both lanes, binds the
 * server's messages and waits for the common start, counted in server time. An own throw goes out
 * through EndRound and SendThrow, and its answer writes the score and opens the next round; of the
 * rival's throws only his new total is used, and his pins are worked out from it. The server's
 * final message settles the scores and leads to the result, with a short notice first when the
 * match was played out.
 */
#include "match/phases/PhaseQuickfire.h"

#include "core/PhaseManager.h"
#include "core/define/Shop.h"
#include "engine/clips/ClipPlayer.h"
#include "match/phases/MatchBooks.h"
#include "match/phases/MatchSetup.h"
#include "match/result/PanelQuickFireEnd.h"
#include "match/score/GameUIBase.h"
#include "match/score/PanelTurnMarkQuickFire.h"
#include "match/top/PanelGameTopBase.h"
#include "match/top/PanelHitPinNumber.h"
#include "net/game/OVNetwork.h"
#include "protocol/Enums.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBallOpponent.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseQuickfire, PhaseOnlineMatch)

using CommonDefine::InGameItem;
using CommonDefine::Phase;

constexpr int Pins = 10;

static OVNetwork&         Server() { return *OVNetwork::Instance(); }
static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }

// ---- begin and end -------------------------------------------------------------------------------------------------

void PhaseQuickfire::OnEnter() {
    BowlingPlayerManager& roster = *BowlingPlayerManager::Instance();
    m_OpponentPlayer             = roster.GetPlayerInfo(false);
    m_nOldOpponentTotalScore     = 0;
    if (!m_OpponentPlayer || !roster.GetPlayerInfo(true)) return PhaseManager::Instance()->ChangePhase(Phase::QuickfireReady);

    ShowRivalLane(true);
    Prefabs().bowlingPinsOpponent()->SetActiveNetworkObject(true);
    Prefabs().bowlingPinsOpponent()->SetPinSet(0);
    Prefabs().bowlingRail()->StopOpponentGutterDefence();
    Prefabs().bowlingRail()->OnOffRightBottom(true);
    m_OpponentPlayer->Play();
    OpenMatch();
    Prefabs().bowlingNetworkObjectsOpponent()->View();

    Server().NotifyPlayQuickFireResult         = Bind<&PhaseQuickfire::OnNotifyPlayQuickFireResult>(this);
    Server().NotifyOpponentPlayQuickFireResult = Bind<&PhaseQuickfire::OnNotifyOpponentPlayQuickFireResult>(this);
    Server().NotifyQuickFireResult             = Bind<&PhaseQuickfire::OnNotifyQuickFireGameResult>(this);
    BeginMatch();
    // Needs OpenMatch first, which binds the handler for the answer.
    UpdateUserPing();
    AwaitStart();
}

void PhaseQuickfire::OnLeave(Phase) {
    if (!m_OpponentPlayer) return;  // it has never begun
    // Waiting calls go first: one that fired later would start a game, or change the phase, from a
    // phase that is over.
    Cancel<&PhaseQuickfire::InvokeWaitStart>();
    Cancel<&PhaseQuickfire::InvokeGameStart>();
    Cancel<&PhaseQuickfire::InvokeMoveNextPhase>();
    for (const Ref<UIPopupPanel>& panel : std::initializer_list<Ref<UIPopupPanel>>{
             Prefabs().panelTurnMarkQuickFire(), Prefabs().panelQuickFireEnd(), Prefabs().panel100PinNumber()})
        panel->OutNow();
    Server().NotifyPlayQuickFireResult         = nullptr;
    Server().NotifyOpponentPlayQuickFireResult = nullptr;
    Server().NotifyQuickFireResult             = nullptr;
    LeaveMatch();
    CloseMatch();
    // Ends the ping loop too, which CloseMatch leaves waiting.
    StopAll();
    Prefabs().bowlingRail()->OnOffRightBottom(false);
    Prefabs().bowlingRail()->StopOpponentGutterDefence();
    m_OpponentPlayer->Stop();
    Prefabs().bowlingPins()->UnloadPinAsset();
    Prefabs().bowlingPinsOpponent()->UnloadPinAsset();
    ShowRivalLane(false);
}

// ---- the start -----------------------------------------------------------------------------------------------------

static float SecondsUntilStart() {
    // Positive before the start and negative after it: with the start at 12:00:10 it gives 6 at
    // 12:00:04 and -3 at 12:00:13.
    return static_cast<float>((Game().dtQuickfireStartTime - Server().ServerTime()).TotalSeconds());
}

void PhaseQuickfire::AwaitStart() {
    const auto  mark = Prefabs().panelTurnMarkQuickFire();
    // The go animation is to end at the start itself. With 6 seconds left and an animation of 1.5
    // the wait is 4.5; with 1 second left it is -0.5, so the animation begins at once and ends
    // half a second late.
    const float wait = SecondsUntilStart() - mark->GetGoAniLenth();
    mark->SetStep(false);
    mark->In();
    if (wait > 0)
        CallLater<&PhaseQuickfire::InvokeWaitStart>(wait);
    else
        InvokeWaitStart();
}

void PhaseQuickfire::InvokeWaitStart() {
    const auto mark = Prefabs().panelTurnMarkQuickFire();
    mark->SetStep(true);
    CallLater<&PhaseQuickfire::InvokeGameStart>(mark->GetGoAniLenth());
}

/// Whoever comes late has less time: the clock began when the server said.
void PhaseQuickfire::InvokeGameStart() {
    Prefabs().panelTurnMarkQuickFire()->OutNow();
    // Turns the time left into the time already gone: half a second late, -0.5 until the start
    // becomes 0.5. It is set before the top bar's timer is told to run.
    Game().SetQuickfireStartTime(-SecondsUntilStart());
    Game().PlayGame();
    StartQuickfireTimer();
}

// ---- own throws ----------------------------------------------------------------------------------------------------

void PhaseQuickfire::OpenFrame() {
    m_currentPlayer->PlayFrame(Pins);
    Prefabs().bowlingPins()->SetPinSet(0);
    BowlingPlayRecorder::Instance()->PlayFrame(0);
    gameUI->StopQuestionBox();
}

/// The next rack comes with the server's answer.
void PhaseQuickfire::EndRound() { ReportThrow(StopThrow()); }

void PhaseQuickfire::SendThrow(int pinFallCount, bool isGutter) {
    Server().SendScore_QuickFire(m_currentPlayer->PID, pinFallCount, Prefabs().bowlingPins()->PinState2(), isGutter);
}

void PhaseQuickfire::OnNotifyPlayQuickFireResult(int, uint8_t btPinFallCount, bool isGutter, int nTotalScore) {
    m_currentPlayer->ScoreBoard().SetTotalScore(nTotalScore);  // first: the commentary looks at it with the throw
    // The count is the server's, for ReportThrow may have sent 255 in place of the own one. No pin
    // state comes back, so an empty one is recorded.
    RecordThrow(btPinFallCount, {}, isGutter);
    UpdateQuickfireScore(true, nTotalScore);
    Prefabs().panel100PinNumber()->Play(btPinFallCount);
    // The answer to the last throw may come when the game has ended; its score is still written,
    // but no new round is opened.
    if (Game().IsPlaying()) PlayRound(true);
}

// ---- the rival's lane ----------------------------------------------------------------------------------------------

void PhaseQuickfire::OnNotifyOpponentPlayQuickFireResult(int, int, int nTotalScore) {
    // From 25 to 33 makes 8 pins. A total that falls makes 0 and a leap makes 10 at most, but the
    // true total is stored each time, so the next difference starts from the right place.
    const int pinFallCount = std::clamp(nTotalScore - std::exchange(m_nOldOpponentTotalScore, nTotalScore), 0, Pins);
    m_OpponentPlayer->PlayFrame(Pins);
    m_OpponentPlayer->EndRound(pinFallCount, false);
    m_OpponentPlayer->ScoreBoard().SetTotalScore(nTotalScore);
    m_OpponentPlayer->View();
    // The rival's closed gutters last until his next result.
    Prefabs().bowlingRail()->StopOpponentGutterDefence();
    Prefabs().bowlingNetworkObjectsOpponent()->View();
    UpdateQuickfireScore(false, nTotalScore);
}

void PhaseQuickfire::UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt) {
    PhaseOnlineMatch::UseItemAck(nPID, bResult, nItemID, nRemainCnt);
    // The base has dealt with the own player; what remains is the rival, and of his items two are
    // shown on his lane.
    if (!bResult || nPID == m_currentPlayer->PID) return;
    const auto item = static_cast<InGameItem>(nItemID);
    if (item == InGameItem::NoGutter) Prefabs().bowlingRail()->PlayOpponentGutterDefence();
    if (item == InGameItem::SizeUp)
        Prefabs().bowlingBallOpponentCtr()->bowlingBallOpponent->SizeUp(BowlingDefine::sizeupBallScale);
}

// ---- the end -------------------------------------------------------------------------------------------------------

void PhaseQuickfire::OnNotifyQuickFireGameResult(eLaneEndType endType, int winnerPID, int winnerScore, int, int loserScore,
                                                 int64_t nextEntryChip) {
    // A draw is told by winner 0, and both then get winnerScore. If the rival wins 120 to 95, the
    // own score is loserScore, 95, and his is 120.
    const bool isDraw = winnerPID == 0, isMine = winnerPID == m_currentPlayer->PID;
    const int  myScore = isDraw || isMine ? winnerScore : loserScore, rivalScore = isDraw || !isMine ? winnerScore : loserScore;
    UpdateQuickfireScore(true, myScore);
    UpdateQuickfireScore(false, rivalScore);
    StopThrow();
    // Has to be known before the phase changes, because CloseMatch stops the recorder only for a
    // match played out.
    m_isAllPlayed = endType == eLaneEndType::eLaneEndType_ShowDown;
    Game().EndGame(myScore, rivalScore, false, m_isAllPlayed, winnerPID);
    Game().SetNextGameEntryChip(nextEntryChip);
    BowlingPlayerManager::Instance()->EndGame(true);
    Prefabs().bowlingNetworkObjects()->StopControl();
    Prefabs().panel100PinNumber()->OutNow();
    AudioManager::Instance()->StopIngameBGM();
    if (!m_isAllPlayed) return PhaseManager::Instance()->ChangePhase(Phase::GameResult);

    // Whoever was taking a break, or choosing what to say, sees that time is up.
    Prefabs().panelGameTop()->StopGame();
    if (UIPopupPanelManager::CurrentLevel() > 0) UIPopupPanelManager::CloseShown();
    const auto       end  = Prefabs().panelQuickFireEnd();
    // Without an animation the wait is 0, so the phase still moves on to the result.
    const ClipState* clip = end->AnimationObject() ? end->AnimationObject()->At(0) : nullptr;
    end->In();
    CallLater<&PhaseQuickfire::InvokeMoveNextPhase>(clip ? clip->Length() : 0);
}

void PhaseQuickfire::InvokeMoveNextPhase() { PhaseManager::Instance()->ChangePhase(Phase::GameResult); }

}  // namespace bowling
