/*
 * Runs the time between the end of a match and whatever follows it. Entering the phase plugs its
 * handlers into the buttons and the server. Step then copies the lane state from the server, opens
 * the news once and, when the panels have been worked off, lets GoOn choose the way by that state.
 * A click on another rival only leaves a wish in a flag and sends the result panel out; LeaveRival
 * reads the flag later, so it has to be set before the panel closes.
 */
#include "match/phases/PhaseGameResult.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "data/ChangedAccountManager.h"
#include "engine/widgets/Widget.h"
#include "match/phases/AfterGamePopups.h"
#include "match/phases/MatchSetup.h"
#include "match/result/PanelCachChip.h"
#include "match/result/PanelResult.h"
#include "match/result/PanelResultYouGotBonus.h"
#include "match/result/ResultAdvert.h"
#include "match/score/PanelScore.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "modes/select/PanelStageTop.h"
#include "modes/stages/StageManager.h"
#include "services/GameZephyn.h"
#include "shop/frame/ShopUI.h"
#include "shop/offers/HotDealManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "ui/PanelBtnBack.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseGameResult, PhaseBase)

using CommonDefine::Phase;

/// Who asks for a rematch at once gets his new level in the same moment, and the rival may have agreed already.
constexpr float TimeToRead = 4;

static OVNetwork&         Server() { return *OVNetwork::Instance(); }
static AccountManager&    Account() { return *AccountManager::Instance(); }
static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }
static const GameRules&   Rules() { return GameManager::Instance()->Rules(); }

/// A beginner's first match is for learning: there is nothing to do but go on.
static bool IsLesson() {
    // The match just played is already counted, hence 1 and not 0. A second match on the same
    // stage gives 2 and brings the usual buttons.
    return Account().IsNewInstaller && Account().AllGamePlayCount == 1 &&
           StageManager::Instance()->CurrentStageId() == ShardConfigInfo::Instance()->BeginnerStageID();
}

// Not taken back in OnLeave, so the event also arrives for the advert that is requested there;
// AdvertEnded therefore checks IsEnter.
void PhaseGameResult::OnInit() { Owner()->Need<ResultAdvert>()->ended += Bind<&PhaseGameResult::AdvertEnded>(this); }

void PhaseGameResult::OnEnter() {
    const auto result = Prefabs().panelResult();
    for (Widget* button : {result->btnRematch.Get(), result->btnFindRegame.Get(), result->btnLeave.Get()})
        button->click = Bind<&PhaseGameResult::OnClickFunction>(this);
    m_rebattleAckCount = 0;
    m_isSendReBattle = m_isFindRegame = is_find_game = m_isPlayCachChipAnim = m_isPopupCheck = false;

    OVNetwork& server                        = Server();
    server.NotifyStartGame                   = Bind<&PhaseGameResult::Step>(this);
    server.ReBattleAck                       = Bind<&PhaseGameResult::ReBattleAck>(this);
    server.NotifyExpiredReBattleWaittingTime = Bind<&PhaseGameResult::NotifyExpiredReBattleWaittingTime>(this);
    m_laneState                              = server.CurrentLaneState();

    // Exactly one button is shown: leaving after a lesson, the rematch while the lane is open, and
    // on a closed lane another rival or, after a friend, leaving. LaneState::None against a friend
    // gives false, false, true.
    const bool isLesson = IsLesson(), isOver = m_laneState == LaneState::None;
    const bool isFriend = Rules().rival == Rival::Friend;
    ShowButtons(!isLesson && !isOver, !isLesson && isOver && !isFriend, isLesson || (isOver && isFriend));
    BowlingPlayerManager::Instance()->SetPlayerInfo(OwnPlayer());
    PlayResult();
    Prefabs().panelBtnBack()->AddBackBtnClickDelegate(Bind<&PhaseGameResult::BackBtnClick>(this));
    ReportLesson();
}

void PhaseGameResult::OnLeave(Phase next) {
    PlayWithFriendsUI::CloseGameMatch();
    Prefabs().panelBtnBack()->DeleteBackBtnClickDelegate(Bind<&PhaseGameResult::BackBtnClick>(this));
    for (const Ref<UIPopupPanel>& panel : std::initializer_list<Ref<UIPopupPanel>>{
             Prefabs().panelBtnBack(), Prefabs().panelStageTop(), Prefabs().panelResultYouGotBonus(), Prefabs().panelCashChip(),
             Prefabs().panelScore(), Prefabs().panelResult()})
        if (panel) panel->OutNow();
    Server().NotifyStartGame                   = nullptr;
    Server().ReBattleAck                       = nullptr;
    Server().NotifyExpiredReBattleWaittingTime = nullptr;
    HotDealManager::Instance()->SetLoseStageID(Game().IsLastLose() ? StageManager::Instance()->CurrentStageId() : -1);
    // Not over the first throw of a rematch, nor while a friend waits for an answer; whoever looks for another rival has seen it
    // already.
    const PlayWithFriendManager& battle  = *PlayWithFriendManager::Instance();
    const bool                   isAsked = battle.IsRecieved() || (battle.CurrentOpponentInfo() && !battle.CurrentStageID());
    if (next == Phase::Mainmenu && !isAsked) Owner()->Need<ResultAdvert>()->Request();
}

// ---- what is shown -------------------------------------------------------------------------------------------------

void PhaseGameResult::PlayResult() {
    const auto outcome = Game().IsLastWin()    ? Prefabs().panelWin()
                         : Game().IsLastLose() ? Prefabs().panelLose()
                                               : Prefabs().panelDraw();
    const auto score   = Prefabs().panelScore();
    Prefabs().panelStageTop()->SetStageId(StageManager::Instance()->CurrentStageId());
    if (Rules().isQuickfire) {
        score->SetIn("ScoreStop", false);
        score->SetLocalPosition({0, 85, 0});
        UIPopupPanelManager::Play(score);
        UIPopupPanelManager::Play(score, {outcome});
    } else {
        UIPopupPanelManager::Play(outcome, {score});
    }
    UIPopupPanelManager::Play(Prefabs().panelResult(), {Prefabs().panelBtnBack(), Prefabs().panelStageTop(),
                                                        Prefabs().panelCashChip(), Prefabs().panelResultYouGotBonus()});
}

void PhaseGameResult::ShowButtons(bool isRematch, bool isFindRegame, bool isLeave) {
    const auto result = Prefabs().panelResult();
    result->btnRematch->SetActive(isRematch);
    result->btnFindRegame->SetActive(isFindRegame);
    result->btnLeave->SetActive(isLeave);
}

/// What was won is counted in.
void PhaseGameResult::UpdateCashChip() {
    // LateStep asks again and again, but the flag lets it through once per visit, and only after
    // the counter has become active. The account already holds the winnings: with 1500 chips and a
    // change of 500 the count runs from 1000 to 1500. After a defeat or a draw nothing runs.
    const auto counter = Prefabs().panelCashChip();
    if (m_isPlayCachChipAnim || !counter->IsActive()) return;
    m_isPlayCachChipAnim = true;
    const int64_t chip   = Account().Chip;
    if (Game().IsLastWin())
        counter->PlayChipAnim(PanelCachChip::chipAnimStartTime, PanelCachChip::chipAnimEndTime,
                              chip - ChangedAccountManager::Instance()->ChangeChip(), chip);
}

// Covers the first two games of a new installer. Having left the game outranks the score: -1 for
// that, 1 for a win, 0 for a defeat and for a draw alike.
void PhaseGameResult::ReportLesson() const {
    constexpr int Lessons  = 2;
    const auto    mode     = GameManager::Instance()->CurrentGameMode();
    const bool    isTaught = mode == CommonDefine::GameMode::OneOnOne || mode == CommonDefine::GameMode::PlayWithFriendMenu;
    if (!Account().IsNewInstaller || !isTaught || Account().AllGamePlayCount > Lessons) return;
    const int outcome = Prefabs().panelPopupPauseWarning()->isLeaveGame() ? -1 : Game().IsLastWin() ? 1 : 0;
    GameZephyn::Instance()->EventTutorial(Game().LastMyScore(), outcome, Account().AllGamePlayCount);
}

// ---- as the lane goes on -------------------------------------------------------------------------------------------

void PhaseGameResult::Step() {
    // Refreshed first, because the conditions below depend on it. News told at 100 seconds still
    // has its time to be read at 103; only after 104 is ClearWayToMatch called.
    UpdateLaneState();
    const auto result = Prefabs().panelResult();
    const bool isRead = TimeHelper::DurationTime(m_toldAt) > TimeToRead;
    if (m_laneState == LaneState::WaitAction && !result->IsActive() && isRead) ClearWayToMatch();
    if (UIPopupPanelManager::IsProcessed()) return GoOn();
    if (result->IsStopAnimation()) TellNews();
}

// Step, Rematch and CloseResult all lead here. Whoever comes first opens the popups and starts the
// reading time; the exchange makes later calls do nothing, so a click cannot start that time anew.
void PhaseGameResult::TellNews() {
    if (std::exchange(m_isPopupCheck, true)) return;
    m_toldAt = TimeHelper::time();
    AfterGamePopups::OpenAll();
}

void PhaseGameResult::UpdateLaneState() {
    const LaneState state  = Server().CurrentLaneState();
    const auto      result = Prefabs().panelResult();
    // The exchange stores the new state in any case, so GoOn knows it even if the screen stays as
    // it is. Once the leave button is up, no change of the lane may swap it for another.
    if (std::exchange(m_laneState, state) == state || result->btnLeave->Owner()->IsSelfActive()) return;
    if (state == LaneState::WaitAction) {  // the rematch begins
        Prefabs().bowlingCamera()->AwaitRound();
        ShowButtons(true, false, false);
        result->Out();
        Prefabs().panelBtnBack()->Out();
    } else if (state == LaneState::None && !result->IsLeaving()) {  // there will be none
        const bool isFriend = Rules().rival == Rival::Friend;
        result->UpdateChat(false);
        ShowButtons(false, !isFriend, isFriend);
    }
}

/// When all screens are closed.
void PhaseGameResult::GoOn() {
    PhaseManager& phases = *PhaseManager::Instance();
    // Step comes here whenever it finds the panels worked off, so a case can run on several steps
    // in a row until the lane state or the phase changes.
    switch (m_laneState) {
        case LaneState::None: return LeaveRival();
        case LaneState::WaitAction: return Server().GameReadyActionComplete();  // both know each other
        case LaneState::Ready: return Server().GameReadyComplete();
        case LaneState::Game:
            if (m_isSendReBattle) Game().ReMatch();
            return phases.ChangePhase(Rules().game);
        default: return;
    }
}

/// Who has gone although both had agreed to play on is replaced, if he was a stranger; else the player reads that he has gone.
void PhaseGameResult::LeaveRival() {
    const auto& stage      = StageManager::Instance()->CurrentStageInfo();
    // Two answers and a standing login mean that the rival has left. BackBtnClick sets the count
    // to 0, so a player who goes himself gets no notice.
    const bool  isDeserted = m_rebattleAckCount >= 2 && Server().IsLogin();
    // The |= keeps a wish the player has already expressed. Without one, a deserted player joins
    // the search only after a stranger and if he can pay the stage; after a friend he lands in the
    // main menu with the notice.
    m_isFindRegame |= isDeserted && Rules().rival == Rival::Found && stage && stage->IsPlayPossibleChip(Account().Chip);
    GameManager::Instance()->RematchCount = 0;
    GameManager::Instance()->IsAllInGame  = false;
    PhaseManager::Instance()->ChangePhase(m_isFindRegame ? Rules().ready : Phase::Mainmenu);
    if (isDeserted && !m_isFindRegame)
        PopupUI::OpenNotice(LocalMgr::Get("PanelPopupFail_Notice"), LocalMgr::Get("ERROR_REBATTLE_CANNOT_FIND_OPPONENT"));
}

// ---- buttons and answers -------------------------------------------------------------------------------------------

void PhaseGameResult::OnClickFunction(Object* go) {
    const auto result = Prefabs().panelResult();
    if (result->IsLeaving()) return;  // he is on his way, and no longer at the lane
    if (go == result->btnRematch->Owner()) return Rematch();
    if (go == result->btnLeave->Owner()) return BackBtnClick();
    constexpr float LongestWait = 10;
    // Set before the request, because AdvertEnded does nothing without it. If the request is
    // turned down the search begins at once; otherwise the ended event or the timer carries on,
    // whichever comes first.
    is_find_game                = true;
    if (!Owner()->Need<ResultAdvert>()->Request()) return FindRegame();
    CallLater<&PhaseGameResult::AdvertEnded>(LongestWait);  // time stands still while a film runs
}

/// With a stranger one may go all-in; who has nothing, or not enough for a friend, is asked to the shop.
void PhaseGameResult::Rematch() {
    TellNews();  // the rival may have agreed already
    const int64_t chip    = Account().Chip;
    // With an entry of 100, a player with 50 chips may play on against a stranger, but against a
    // friend he is sent to the shop. With 0 chips he is sent there in both cases.
    const bool    isAllIn = Rules().rival == Rival::Found && chip > 0;
    if (!isAllIn && chip < Game().NextGameEntryChip()) {
        ShopUI::OpenChipShop();
        return Server().SendChat("Game_Chat_NoMoney");
    }
    if (!std::exchange(m_isSendReBattle, true)) Server().ReBattle();
}

// Reached from the event and from the timer, so the other call is cancelled first. After the back
// button is_find_game is false, and a late end changes nothing.
void PhaseGameResult::AdvertEnded() {
    Cancel<&PhaseGameResult::AdvertEnded>();
    if (IsEnter() && is_find_game) FindRegame();
}

// Too few chips for the stage open the shop, and the result panel stays for another try. Otherwise
// m_isFindRegame makes LeaveRival go to the ready phase once the lane is closed.
void PhaseGameResult::FindRegame() {
    is_find_game      = false;
    const auto& stage = StageManager::Instance()->CurrentStageInfo();
    if (stage && !stage->IsPlayPossibleChip(Account().Chip)) return ShopUI::OpenChipShop();
    m_isFindRegame = true;
    CloseResult();
}

/// Also before it has come in: he hears of a new level all the same.
void PhaseGameResult::CloseResult() {
    TellNews();
    Prefabs().panelResult()->Out();
}

void PhaseGameResult::BackBtnClick() {
    m_rebattleAckCount = 0;                 // it is he who goes
    m_isFindRegame = is_find_game = false;  // and he has thought better of it
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    Server().LeaveLane();
    CloseResult();
    // Patience::Take is asked last, so it is not called when there is no update to tell of or the
    // popup has been shown already.
    if (!Account().IsSelectiveUpdate || !m_bOpenNewUpdatePopup || !Patience::Take(Patience::News)) return;
    m_bOpenNewUpdatePopup = false;
    PopupUI::OpenNewUpdatePopup(Bind<&PhaseGameResult::OkNextPopup>(this));
}

// The first answer changes nothing on the screen. With the second the rematch is agreed: the back
// button goes and one more rematch is counted.
void PhaseGameResult::ReBattleAck(int) {
    if (++m_rebattleAckCount < 2) return;
    Prefabs().panelBtnBack()->Out();
    ++GameManager::Instance()->RematchCount;
}

// Unlike BackBtnClick this keeps the wishes and the count of answers, so LeaveRival can still act
// on them.
void PhaseGameResult::NotifyExpiredReBattleWaittingTime() {
    Server().LeaveLane();
    CloseResult();
}

}  // namespace bowling
