/*
 * Finds a rival and brings the player from the stage choice into the match. Entering prepares the
 * alley, opens the versus screen and asks the server for a stranger or a friend. Step then
 * compares the server's lane state with the last one seen and reacts to each change. Neither
 * leaving nor starting normally happens at once: the versus panel goes first, the bars follow, and
 * only when the panels are done does the phase change or report itself ready. A move to another
 * game server may interrupt the search without ending it.
 */
#include "match/phases/PhaseGameReady.h"

#include "core/Countdown.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "match/phases/MatchSetup.h"
#include "match/result/PanelCachChip.h"
#include "match/versus/PanelVS.h"
#include "modes/select/PanelStageTop.h"
#include "modes/stages/StageLoader.h"
#include "modes/stages/StageManager.h"
#include "protocol/ErrorCodes.h"
#include "services/GameZephyn.h"
#include "shop/offers/HotDealManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/friends/FriendManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseGameReady, PhaseBase)
COMPONENT(PhaseQuickfireReady, PhaseGameReady)

using CommonDefine::Phase;

static OVNetwork&             Server() { return *OVNetwork::Instance(); }
static PlayWithFriendManager& Battle() { return *PlayWithFriendManager::Instance(); }
static const GameRules&       Rules() { return GameManager::Instance()->Rules(); }

// ---- asking for a rival --------------------------------------------------------------------------------------------

void PhaseGameReady::OnEnter() {
    HotDealManager::Instance()->SetLoseStageID(-1);
    if (Rules().isQuickfire) {
        ShowRivalLane(true);
        if (const auto paths = Prefabs().bowlingNetworkObjectsOpponent()) paths->Init();
    }
    if (const auto paths = Prefabs().bowlingNetworkObjects()) paths->Init(!Rules().isQuickfire);
    m_lastLaneState = LaneState::None;
    ReadyAlley(OwnPlayer());
    StageLoader::Instance()->SetVisible(true, true);
    // ReTryBattle enters again without a call of OnLeave, so the marks of the last attempt must be
    // cleared here.
    m_isOuting = m_isLeaveLane = m_isChangeGameseServer = false;
    ShowScreens();

    OVNetwork& server = Server();
    server.InitGame();  // what was reported for a match that was called off
    server.ChangeGameServerRequest = Bind<&PhaseGameReady::ChangeGameServerReq>(this);
    // A start notice runs the ordinary Step, which reads the lane state itself.
    server.NotifyStartGame         = Bind<&PhaseGameReady::Step>(this);
    AskForRival();
    Prefabs().panelVS()->WaitPlayer();
}

void PhaseGameReady::ShowScreens() {
    const auto versus = Prefabs().panelVS();
    const auto back   = Prefabs().panelBtnBack();
    const auto top    = Prefabs().panelStageTop();
    top->SetStageId(StageManager::Instance()->CurrentStageId());
    // On a retry the versus panel may still be up, and then it is not played a second time.
    if (!versus->IsActive() || versus->IsLeaving()) UIPopupPanelManager::Play(versus, {back, top, Prefabs().panelCashChip()});
    const auto leave = Bind<&PhaseGameReady::BackBtnClick>(this);
    // Removed before it is added, so that after a retry the button still calls the handler once.
    back->DeleteBackBtnClickDelegate(leave);
    back->AddBackBtnClickDelegate(leave);
}

void PhaseGameReady::AskForRival() {
    if (Rules().rival == Rival::Friend) return AskFriend();
    // False when the player comes straight from a result, for another match.
    const bool isNewJoin = PhaseManager::Instance()->LastPhase() != Phase::GameResult;
    Server().JoinLaneAck = Bind<&PhaseGameReady::JoinLaneAck>(this);
    Server().JoinLane(GameManager::Instance()->CurrentGameMode(), StageManager::Instance()->CurrentStageId(), isNewJoin, 0);
}

static std::string StageText() {
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    return stage ? stage->EnglishName() + Rules().statisticsName : "";
}

/// Accepts his challenge, or sends him one.
void PhaseGameReady::AskFriend() {
    // A challenge received for the very stage now chosen goes before an opponent picked by the
    // player. With neither, nothing is asked of the server. The first branch reads the opponent
    // unchecked, so PlayRecieveFriendBattle has to have set him by then.
    PlayWithFriendManager& battle = Battle();
    // One may have come from him while the player went to another hall.
    if (battle.IsRecieved() && battle.ReceiveStageID() == StageManager::Instance()->CurrentStageId()) {
        battle.PlayRecieveFriendBattle();
        const std::string challenger   = battle.CurrentOpponentInfo()->uid;
        Server().AcceptFriendBattleAck = Bind<&PhaseGameReady::AcceptFriendBattleAck>(this);
        Server().AcceptFriendBattleReq(challenger, battle.CurrentStageID());
        GameZephyn::Instance()->EventVSFriend(true, challenger, StageText());
    } else if (battle.CurrentOpponentInfo()) {
        battle.PlayFriendBattle(StageManager::Instance()->CurrentStageId());
        const auto& rival            = *battle.CurrentOpponentInfo();
        Server().JoinFriendBattleAck = Bind<&PhaseGameReady::JoinFriendBattleAck>(this);
        Server().JoinFriendBattleReq(rival.uid, rival.pid, battle.CurrentStageID(),
                                     FriendManager::Instance()->IsFriend(rival.pid));
    }
}

/// Like all answers, it may come when he has gone.
void PhaseGameReady::JoinLaneAck(bool isSuccess, int nErrorCode) {
    // Success needs no action: the lane state changes, and Step sees it.
    if (isSuccess || !IsEnter()) return;
    // Only a lack of rivals offers another try; any other error leads back to the main menu.
    if (static_cast<COMMON_ERROR_CODE>(nErrorCode) != COMMON_ERROR_CODE::ERROR_JOIN_LANE_NOT_EXIST_MATCHING_USER)
        return LeaveLane(false);
    PopupUI::OpenNotice(LocalMgr::Get("ERROR_MATCHING_NO_USER_AVAILABLE_Title"),
                        LocalMgr::Get("ERROR_MATCHING_NO_USER_AVAILABLE"), Bind<&PhaseGameReady::ReTryBattle>(this),
                        Bind<&PhaseGameReady::OkButtonClick>(this));
}

void PhaseGameReady::JoinFriendBattleAck(bool isSuccess, int nErrorCode) {
    const auto& rival = Battle().CurrentOpponentInfo();
    if (!isSuccess) return OpenFriendBusy(nErrorCode);
    // OnEnter left None here. If the lane fell back to None before the next Step, None against
    // None would be no change and the refusal would go unnoticed; WaitPlayer against None is one,
    // and opens the notice through LeaveLane.
    m_lastLaneState = LaneState::WaitPlayer;  // a refusal may follow before the next frame
    if (rival) GameZephyn::Instance()->EventVSFriend(false, rival->uid, StageText());
}

void PhaseGameReady::AcceptFriendBattleAck(bool isSuccess, int nErrorCode) {
    if (!isSuccess) OpenFriendBusy(nErrorCode);
}

void PhaseGameReady::OpenFriendBusy(int nErrorCode) {
    if (!IsEnter()) return;
    Battle().EndWaiting();
    PopupUI::OpenFriendBusy(nErrorCode, Bind<&PhaseGameReady::ReTryBattle>(this), Bind<&PhaseGameReady::OkButtonClick>(this));
    // The versus panel goes, but m_isLeaveLane stays false, so the phase waits until the player
    // chooses between another try and leaving.
    Prefabs().panelVS()->LeaveGame();
}

void PhaseGameReady::ReTryBattle() {
    Switch(m_ObjLoading, false);
    OnEnter();
}

void PhaseGameReady::OkButtonClick() {
    Switch(m_ObjLoading, false);
    LeaveLane(false);
}

// ---- as the lane goes on -------------------------------------------------------------------------------------------

void PhaseGameReady::Step() {
    const LaneState state = Server().CurrentLaneState();
    if (state != m_lastLaneState) ChangeState(state);
    // The change may already have led to another phase, and the rest must not run then.
    if (!IsEnter()) return;
    const auto versus = Prefabs().panelVS();
    // It may still wait for the screen before it.
    if (!versus->IsActive() && !UIPopupPanelManager::IsQueued(versus)) OutAnimation();
    if (m_isOuting && state == LaneState::Ready) ClearWayToMatch();
    if (!m_isOuting || !UIPopupPanelManager::IsProcessed()) return;
    // Leaving goes before the lane state: even if the lane is Ready by now, the player goes to the
    // menu.
    if (m_isLeaveLane) return StartNextPhase();
    if (m_lastLaneState != LaneState::Ready) return;
    Server().GameReadyComplete();
    Switch(m_ObjLoading, true);
}

/// If a stranger has gone when the player stood ready for him, there are others.
void PhaseGameReady::ChangeState(LaneState state) {
    // The old state is taken and the new one stored before the switch, because ReTryBattle resets
    // the field. From WaitServer to None with a found rival and a live login, the search begins
    // again; from WaitPlayer to None the lane is left.
    const bool wasReady = std::exchange(m_lastLaneState, state) == LaneState::WaitServer;
    switch (state) {
        case LaneState::None:
            return wasReady && Rules().rival == Rival::Found && Server().IsLogin() ? ReTryBattle() : LeaveLane(true);
        case LaneState::WaitAction: return JoinPlayer();
        case LaneState::Ready: return JoinPlayerComplete();
        case LaneState::Game: return StartNextPhase();
        default: return;
    }
}

void PhaseGameReady::JoinPlayer() {
    Prefabs().panelVS()->JoinPlayer();
    Prefabs().panelBtnBack()->Out();
    if (BowlingGameSystem::Instance()->HasCurrentGameBonus())
        PopupUI::OpenMegaChance();  // it reports when it has been seen
    else
        Server().GameReadyActionComplete();
}

void PhaseGameReady::JoinPlayerComplete() {
    Prefabs().bowlingCamera()->AwaitRound();  // on a long line one sees the lane before the first turn
    Prefabs().panelVS()->JoinPlayerComplete();
    Prefabs().panelVS()->PlayGame();
}

void PhaseGameReady::OutAnimation() {
    // Step comes here each time it finds the versus panel gone, but the bars are sent out once.
    if (std::exchange(m_isOuting, true)) return;
    Prefabs().panelBtnBack()->Out();
    Prefabs().panelStageTop()->Out();
    Prefabs().panelCashChip()->Out();
}

// Reached from Step after leaving, or as soon as the lane state becomes Game; the mark alone
// decides between the menu and the match.
void PhaseGameReady::StartNextPhase() { PhaseManager::Instance()->ChangePhase(m_isLeaveLane ? Phase::Mainmenu : Rules().game); }

// ---- the way back --------------------------------------------------------------------------------------------------

void PhaseGameReady::LeaveLane(bool isFromServer) {
    if (m_isLeaveLane) return;
    const bool isFriend = Rules().rival == Rival::Friend;
    if (isFromServer && isFriend) {
        if (!m_isChangeGameseServer) OpenFriendBusy(static_cast<int>(COMMON_ERROR_CODE::ERROR_FRIEND_UNKNOWN_ERROR));
        return;  // the player decides
    }
    // The server is told only when the leaving starts on this side. A stranger's lane is simply
    // left; a friend gets his challenge cancelled, and one received is refused.
    if (!isFromServer && !isFriend) Server().LeaveLane();
    if (!isFromServer && isFriend) {
        if (const auto& rival = Battle().CurrentOpponentInfo())
            Server().NotifyCancelFriendBattle(rival->uid, Battle().CurrentStageID());
        Battle().RefuseRecieveFriendBattle();
    }
    if (m_isChangeGameseServer && isFromServer) return;  // the lane is lost on the way, and waits at the other end
    // Only marks the departure and sends the versus panel away. Step changes the phase once the
    // panels are done.
    m_isLeaveLane = true;
    Prefabs().panelVS()->LeaveGame();
}

void PhaseGameReady::OnLeave(Phase next) {
    Server().NotifyStartGame = nullptr;
    StopAll();
    Switch(m_ObjLoading, false);
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PhaseGameReady::BackBtnClick>(this));
    for (const Ref<UIPopupPanel>& panel : std::initializer_list<Ref<UIPopupPanel>>{
             Prefabs().panelVS(), Prefabs().panelBtnBack(), Prefabs().panelStageTop(), Prefabs().panelCashChip()})
        if (panel) panel->OutNow();
    // The second lane stays only if the quick-fire match itself comes next; the way to the menu
    // hides it.
    if (Rules().isQuickfire && next != Phase::Quickfire) ShowRivalLane(false);
}

// ---- another server ------------------------------------------------------------------------------------------------

void PhaseGameReady::ChangeGameServerReq(ECHANGE_SERVER_TYPE type, const std::string& strServerIP, int ServerPort) {
    // Set before the connection changes, so that a lane state of None during the move is not taken
    // for the end of the match.
    m_isChangeGameseServer = true;
    Server().ChangeServer(strServerIP, static_cast<uint16_t>(ServerPort));
    Run(MoveToServer(type));
}

Routine PhaseGameReady::MoveToServer(ECHANGE_SERVER_TYPE type) {
    constexpr double LongestMove = 30;
    const Countdown  patience(LongestMove);
    // Waits for the login at the new server, at most 30 seconds.
    co_await Until([patience] { return Server().IsLogin() || patience.IsOver(); });
    // Has to be cleared before LeaveLane below, which ignores a loss reported by the server while
    // the mark is set; a failed move would otherwise leave the player waiting.
    m_isChangeGameseServer = false;
    if (!Server().IsLogin()) {
        LeaveLane(true);
        co_return;
    }
    Server().ChangeLaneState(LaneState::WaitPlayer);  // the search goes on there
    Server().ChangeGameServerAck(type);
}

}  // namespace bowling
