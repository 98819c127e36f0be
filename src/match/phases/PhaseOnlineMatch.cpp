/*
 * Connects a match to the game server: it listens for answers, sends the own throws, and puts
 * allowed items and skills to work on the ball and the rail. A derived phase calls OpenMatch
 * before BeginMatch and CloseMatch after LeaveMatch, and the handlers bound by the first are
 * removed by the second. Throws pass through ReportThrow to the virtual SendThrow, then to the
 * recorder and the achievements. The ping is a loop of two routines that hand over to each other
 * through m_ping.
 */
#include "match/phases/PhaseOnlineMatch.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EffectManager.h"
#include "match/phases/MatchBooks.h"
#include "match/score/GameUIBase.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/Dictionary.h"
#include "protocol/Enums.h"
#include "simulation/BowlingDefine.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(PhaseOnlineMatch, PhaseMatch)

static OVNetwork&       Server() { return *OVNetwork::Instance(); }
static const GameRules& Rules() { return GameManager::Instance()->Rules(); }
static bool             HasRival() { return Rules().rival != Rival::None; }

// ---- begin and end -------------------------------------------------------------------------------------------------

void PhaseOnlineMatch::OpenMatch() {
    Prefabs().bowlingPins()->SetActiveNetworkObject(HasRival());
    AccountManager::Instance()->PlayGame();
    if (Rules().rival != Rival::Bracket) StageManager::Instance()->PlayGame();
    Prefabs().bowlingNetworkObjects()->InitNetworkDelay();
    if (Rules().isRecorded) BowlingPlayRecorder::Instance()->PlayGame();
    ChangedAccountManager::Instance()->UpdateAccountManager();
    ShardConfigInfo::Instance()->SetRewindAddCount(0);

    OVNetwork& server = Server();
    // A pointer to a virtual method calls the override, so a mode's own UseItemAck is reached
    // through this binding. What is added here needs its counterpart in CloseMatch, or answers
    // would still reach a phase that has ended.
    server.AddUseItemAck(Bind<&PhaseOnlineMatch::UseItemAck>(this));
    server.AddUseSkillAck(Bind<&PhaseOnlineMatch::UseSkillAck>(this));
    server.UserPingAck = Bind<&PhaseOnlineMatch::OnUserPingAck>(this);
    if (HasRival()) MatchBooks::Begin();
}

void PhaseOnlineMatch::CloseMatch() {
    HurdleSetManager::Instance()->UnloadCurrentHurdleSet();
    OVNetwork& server = Server();
    server.DeleteUseItemAck(Bind<&PhaseOnlineMatch::UseItemAck>(this));
    server.DeleteUseSkillAck(Bind<&PhaseOnlineMatch::UseSkillAck>(this));
    server.UserPingAck = nullptr;
    Prefabs().bowlingRail()->StopGutterDefence();
    Prefabs().bowlingNetworkObjects()->StopControl();
    Prefabs().bowlingNetworkObjects()->InitNetworkDelay();
    Prefabs().bowlingNetworkObjects()->ClearNetworkObjListInfo();
    Prefabs().bowlingCamera()->EndGame();
    StageLoader::Instance()->StageEndGame(Rules().isQuickfire);
    // A derived phase has to set m_isAllPlayed before it changes the phase; for a match broken
    // off, the recorder gets no StopGame here.
    if (m_isAllPlayed && Rules().isRecorded) BowlingPlayRecorder::Instance()->StopGame();

    AccountManager::Instance()->EndGame();
    ChangedAccountManager::Instance()->UpdateAccountManager();
    if (HasRival()) MatchBooks::End();
    PlayWithFriendsUI::CloseGameMatch();
    HurdleManager::Instance()->HurdleStopEffect();
    Prefabs().bowlingPins()->SetActiveNetworkObject(false);
}

// ---- an own throw --------------------------------------------------------------------------------------------------

void PhaseOnlineMatch::ReportThrow(bool isGutter) {
    constexpr int      Untold = 255;  // some pin was down already when the ball was let go
    const BowlingPins& pins   = *Prefabs().bowlingPins().Get();
    // Against a rival, with the check switched on, a pin that fell too early hides the count: with
    // 7 pins down the server is sent 255, while the recorder and the achievements below still get
    // 7.
    const bool isTold = !HasRival() || !ShardConfigInfo::Instance()->CheckFallPin() || !Prefabs().bowlingBall()->isStartFallPin;
    SendThrow(isTold ? pins.FallCount() : Untold, isGutter);
    Prefabs().bowlingNetworkObjects()->StopControl();
    BowlingPlayRecorder::Instance()->StopRound(pins.FallCount(), pins.PinState(), isGutter, m_isPlayItem, m_nPlayItemid,
                                               m_currentPlayer->BallId);
    const bool isKnown = !GameManager::Instance()->IsJackpotKing();  // the jackpot hears of pins alone
    if (isKnown) AchievementManager::Instance()->PlayToday();
    if (isGutter && isKnown) AchievementManager::Instance()->Gutter();
    AchievementManager::Instance()->FalledPin(pins.FallCount());
}

void PhaseOnlineMatch::SendThrow(int pinFallCount, bool isGutter) {
    const BowlingPins& pins = *Prefabs().bowlingPins().Get();
    if (Rules().pinCount == 100)
        Server().SendScore_PinExpansion(0, pinFallCount, pinFallCount, pins.PinState2(), isGutter);
    else
        Server().SendScore(0, pinFallCount, pinFallCount, pins.PinState(), isGutter);
}

// ---- items and skills ----------------------------------------------------------------------------------------------

static void CloseGutters() {
    Prefabs().bowlingBall()->OnNoGutterItem();
    Prefabs().bowlingRail()->PlayGutterDefence();
}
/// One that is large by itself grows on.
static void EnlargeBall() {
    using namespace BowlingDefine;
    // If sizeupBallScale were 1.5, a ball of scale 1 would grow to 1.5, and one that is 1.5 or 2
    // by the rules would get the jackpot scale instead.
    Prefabs().bowlingBall()->SizeUp(Rules().ballScale < sizeupBallScale ? sizeupBallScale : sizeupJackpotKingScale);
}

// The remaining count belongs to the account that used the item, the effect to the player whose
// turn it is. So the count is kept even when the effect is not played, and a refusal changes
// neither.
void PhaseOnlineMatch::UseItemAck(int nPID, bool bResult, int nItemID, int nRemainCnt) {
    if (!bResult) return;
    AccountManager& account = *AccountManager::Instance();
    if (nPID == account.PID) account.SetInGameItemCount(static_cast<CommonDefine::InGameItem>(nItemID), nRemainCnt);
    if (nPID != m_currentPlayer->PID) return;
    if (m_currentPlayer->IsMine()) AchievementManager::Instance()->UseCSItem();
    PlayItem(nItemID);
}

// Asks no server and lowers no count, so a phase may call it to repeat an item. An item without an
// effect on the ball, or a split that the rules forbid, is still marked for the recorder and
// shown.
void PhaseOnlineMatch::PlayItem(int itemId) {
    using enum CommonDefine::InGameItem;
    const auto item = static_cast<CommonDefine::InGameItem>(itemId);
    if (item == NoGutter) CloseGutters();
    if (item == SizeUp) EnlargeBall();
    if (item == SplitBall && Rules().canSplitBall) Prefabs().bowlingBall()->OnSplitBall();
    m_isPlayItem  = true;
    m_nPlayItemid = itemId;
    gameUI->PlayItem(itemId);
}

void PhaseOnlineMatch::UseSkillAck(bool bResult, int i32UsePID, int i32EffectID) {
    if (!bResult) return;
    // The type sits in the thousands and hundreds of the id: 1230405 % 10000 is 405, and 405 / 100
    // is 4.
    const auto type  = static_cast<eEffectSkillType>(i32EffectID % 10'000 / 100);
    const auto skill = EffectManager::Instance()->GetInGameSkill(i32UsePID, type);
    // Unlike the answer for an item, this one brings no remaining count, so it is counted down
    // here, and not below zero. A missing skill entry does not keep the effect from being played.
    if (skill && i32UsePID == AccountManager::Instance()->PID) skill->nUseCnt = std::max(skill->nUseCnt - 1, 0);
    if (i32UsePID == m_currentPlayer->PID) PlaySkill(type);
}

void PhaseOnlineMatch::PlaySkill(eEffectSkillType eType) {
    if (eType == eEffectSkillType::NoGutter) CloseGutters();
    if (eType == eEffectSkillType::IncreaseBallSize) EnlargeBall();
    if (eType == eEffectSkillType::SplitBall && Rules().canSplitBall) Prefabs().bowlingBall()->OnSplitBall();
    gameUI->PlaySkill(eType);
}

// ---- how far away the players are ----------------------------------------------------------------------------------

void PhaseOnlineMatch::UpdateUserPing() {
    std::vector<int> pids;
    for (const BowlingPlayer* player : BowlingPlayerManager::Instance()->Players())
        if (!player->IsAutoPlayer) pids.push_back(player->PID);
    // The timeout starts before the request goes out, so that the answer finds it in m_ping and
    // can stop it.
    m_ping = Run(WaitAndTimeoutPing());
    Server().UserPingReq(pids);
}

Routine PhaseOnlineMatch::WaitAndTimeoutPing() {
    co_await Seconds(BowlingDefine::user_ping_time);
    // No new request follows a timeout; a late answer starts the loop again through OnUserPingAck,
    // as long as that is bound.
    if (BowlingPlayer* me = BowlingPlayerManager::Instance()->GetPlayerInfo(true)) me->SetPing(BowlingDefine::bad_ping);
}

void PhaseOnlineMatch::OnUserPingAck(const Dictionary<int32_t, int32_t>& dicUserPing) {
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->Players()) {
        const int32_t* ping = dicUserPing.Find(player->PID);
        // Players whom the answer leaves out get 0. UpdateUserPing does not ask about the
        // automatic ones.
        player->SetPing(ping ? *ping : 0);
    }
    // Without this the timeout would run on and overwrite the fresh value with bad_ping.
    Stop(m_ping);
    m_ping = Run(WaitAndUpdateUserPing());
}

Routine PhaseOnlineMatch::WaitAndUpdateUserPing() {
    co_await Seconds(BowlingDefine::user_ping_time);
    UpdateUserPing();
}

}  // namespace bowling
