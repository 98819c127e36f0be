/*
 * Runs the lobby as a small state machine. Requests for a room wait in the static s_nextState and
 * requests for a destination in s_noticeMove, so they can be placed before the lobby is entered.
 * OnEnter looks at both, and Step goes on doing so; UpdateState opens a room only while no popup
 * is up. ChangeState closes the panels of the room in m_state and brings in those of the next.
 * Around this the phase passes on friends' challenges, greets through m_welcome and asks for the
 * new day's data.
 */
#include "startup/lobby/PhaseMainmenu.h"

#include "core/CheckAge.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/AttendanceManager.h"
#include "data/UnityAds.h"
#include "engine/input/Input.h"
#include "engine/math/Random.h"
#include "engine/services/Store.h"
#include "engine/templates/Scenes.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/select/ChallengeUI.h"
#include "net/game/OVNetwork.h"
#include "net/web/CrossPromotionManager.h"
#include "net/web/OVApi.h"
#include "services/ABTestManager.h"
#include "shop/equipment/PanelBallMain.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/battles/RoadToBattle.h"
#include "social/friends/FriendManager.h"
#include "startup/lobby/PanelBtnOption.h"
#include "startup/lobby/PanelMainMenu.h"
#include "startup/title/WebSignIn.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseMainmenu, PhaseBase)

using CommonDefine::EquipTitleType;
using CommonDefine::GameMode;
using CommonDefine::NoticeMove;
using CommonDefine::Phase;
using Entry = PrefabManager::Entry;

// dynamic_cast leaves a null pointer null and also gives null for an object of another type, so
// CloseIfShown and OnLeave test the result before they use it.
static UIPopupPanel* PanelOf(Entry entry) { return dynamic_cast<UIPopupPanel*>(Prefabs().Get(entry)); }

void PhaseMainmenu::OnInit() {
    // Subscribed in OnInit and not tied to entering or leaving, so a film may end while another
    // phase runs; OnFilmSeen checks IsEnter for that reason.
    UnityAdsInterstial::Instance()->eventBrandEngageResult += Bind<&PhaseMainmenu::OnFilmSeen>(this);
    if (const auto bar = Prefabs().panelBottomMenu()) bar->SetBack(Bind<&PhaseMainmenu::Back>(this));
}

/// Who has just seen a film between two games may want to see no more of them.
void PhaseMainmenu::OnFilmSeen() {
    if (IsEnter()) PopupUI::OpenADFree();
}

// ---- entering ------------------------------------------------------------------------------------------------------

void PhaseMainmenu::OnEnter() {
    const Phase left = PhaseManager::Instance()->LastPhase();
    AdvertiseOffer(left);
    // Has to come before m_state is cleared below, because m_state still holds the room that the
    // player left.
    RestoreState(left);
    m_state = State::None;  // leaving has closed everything
    UpdateState();
    // ReturnToFriends may cancel the friend battle, so it is passed over when a friend's challenge
    // has just been opened.
    if (!OpenChallenge()) ReturnToFriends();
    // Coming back in Single mode leads on to the weekly challenge and replaces a notice that was
    // waiting.
    if (!WeeklyChallengeUI::IsOpen() && GameManager::Instance()->CurrentGameMode() == GameMode::Single)
        s_noticeMove = NoticeMove::WeeklyChallenge;
    if (!PlayWithFriendManager::Instance()->IsRecieved() && OVNetwork::Instance()->IsReadyNextServer())
        OVNetwork::Instance()->ChangeNextServer();
    // Read before UpdateNoticeMove, which clears the notice; afterwards nothing would tell that
    // the player was being led somewhere.
    const bool isLed = HasNoticeMove() || left == Phase::Mainmenu;
    UpdateNoticeMove();
    if (!IsEnter()) return;  // the notice has led out of the lobby
    m_welcome.Greet(PhaseCount(), isLed);
    // Greeting can end the phase as well. The routine must not start then, as OnLeave, which stops
    // it, has already run.
    if (!IsEnter()) return;
    m_offlineChallengeCheck = Run(OfflineChallengeCheck());
    if (AccountManager::Instance()->IsFacebookLogin()) CrossPromotionManager::Instance()->OpenBanner();
    Service<Store>().Restore();  // purchases that were paid and have not arrived
}

/// After a game another offer is advertised.
void PhaseMainmenu::AdvertiseOffer(Phase left) {
    // Without a running event the server is asked and the rotation stays where it is; the menu's
    // button follows later, in ShopEventCallback.
    if (!ShopUI::Instance()->bIsEvent())
        return OVNetwork::Instance()->CashShopEventInfoReq(Bind<&PhaseMainmenu::ShopEventCallback>(this));
    if (PhaseManager::IsInGamePhase(left, false, true, false)) ShopUI::Instance()->NextEventType();
}

void PhaseMainmenu::ShopEventCallback() {
    if (const auto menu = Prefabs().panelMainMenu()) menu->SetCashShopEvent();
}

/// The room that the player left for a game. Beginners find the menu, and below the list of friends lies nothing else either.
void PhaseMainmenu::RestoreState(Phase left) {
    if (HasNoticeMove() && GameManager::Instance()->IsWithFriendGame()) Back();  // who follows the news leaves the chosen friend
    // A room that was asked for wins over the one the player left. That includes the Menu which
    // Back has requested just above.
    if (s_nextState != State::None) return;
    const AccountManager& account = *AccountManager::Instance();
    // The tutorial variant decides which flag counts: the new one is unfinished while
    // OpenTutorialChallenge is set, the old one while ClearBeginnerTutorial is not.
    const bool isLearning         = ABTestManager::Instance()->GetTutorialNewVersion() ? WeeklyChallengeUI::OpenTutorialChallenge
                                                                                       : !account.ClearBeginnerTutorial;
    const bool isBeginner         = left == Phase::GameResult && account.IsNewInstaller && isLearning;
    const bool isAmongFriends     = GameManager::Instance()->IsWithFriendGame();
    // Who left StageSelect for an ordinary game finds StageSelect again. On the first entry
    // m_state is None, which has to become Menu, since a request for None opens nothing.
    SetState(m_state == State::None || isBeginner || isAmongFriends ? State::Menu : m_state);
}

// Closes the panels but leaves m_state as it is, because RestoreState needs it on the next entry.
void PhaseMainmenu::OnLeave(Phase) {
    Stop(m_offlineChallengeCheck);
    for (const Entry entry :
         {Entry::panelTopMenu, Entry::panelBottomMenu, Entry::panelStageSelect, Entry::panelStageSelectArrow,
          Entry::panelMainMenu, Entry::panelMiniGameIcon, Entry::panelMyRank, Entry::panelMyRankStage, Entry::panelEquipmentIcon,
          Entry::panelNewUpdateIcon, Entry::panelMiniGamesMenu, Entry::panelTournamentStageSelect})
        if (UIPopupPanel* panel = PanelOf(entry); panel && panel->_activeSelf()) panel->OutNow();
    // A room request that was not carried out ends with the phase, so the next entry falls back on
    // m_state. s_noticeMove is kept, as it is meant for a later entry.
    s_nextState = State::None;
}

// ---- rooms ---------------------------------------------------------------------------------------------------------

namespace {

// Ties a state to its main panel. Rooms with isCarousel share the arrows and the icons at the
// side.
struct Room {
    PhaseMainmenu::State state;
    Entry                panel;
    bool                 isCarousel;
};
// States without a row, such as WeeklyChallenge or ChallengeMenu, have no panel of their own:
// RoomOf gives null for them, and ChangeState then closes the last room and opens nothing.
constexpr Room rooms[] = {
    {PhaseMainmenu::State::Menu, Entry::panelMainMenu, false},
    {PhaseMainmenu::State::Minigame, Entry::panelMiniGamesMenu, false},
    {PhaseMainmenu::State::StageSelect, Entry::panelStageSelect, true},
    {PhaseMainmenu::State::TournamentStageSelect, Entry::panelTournamentStageSelect, true},
    {PhaseMainmenu::State::StageSelect_TrickShot, Entry::panelTrickShotStageSelect, true},
    {PhaseMainmenu::State::StatgeSelect_QuickFire, Entry::panelQuickFireStageSelect, true},
};

const Room* RoomOf(PhaseMainmenu::State state) {
    const auto room = std::find_if(std::begin(rooms), std::end(rooms), [state](const Room& one) { return one.state == state; });
    return room == std::end(rooms) ? nullptr : room;
}

// What to close on leaving a carousel. It lists each icon that SideIcon can return, because nobody
// remembers which one was chosen; CloseIfShown skips those that are not up.
constexpr Entry carouselExtras[] = {Entry::panelStageSelectArrow, Entry::panelMyRankStage,  Entry::panelEquipmentIcon,
                                    Entry::panelNewUpdateIcon,    Entry::panelFreePackIcon, Entry::panelMiniGameIcon,
                                    Entry::panelFacebookIcon};

/// The one icon at a carousel's side that has most to say to the player.
Entry SideIcon() {
    const AccountManager& account = *AccountManager::Instance();
    const bool            hasPack = account.CanRecvFreePackReward();
    if (account.IsFacebookAccount) return hasPack ? Entry::panelFreePackIcon : Entry::panelMiniGameIcon;
    // HasFreePack settles it for the free pack. With a reward alone, a draw above 29 picks the
    // pack about 70 times in 100, and the Facebook icon gets the rest. Two calls may therefore
    // differ, so ask once for each change of room.
    return account.HasFreePack() || (hasPack && Random::Range(0, 100) > 29) ? Entry::panelFreePackIcon : Entry::panelFacebookIcon;
}

/// Friends choose a hall and nothing else, and so do beginners.
bool ShowsExtras(PhaseMainmenu::State state) {
    const GameManager& game = *GameManager::Instance();
    // Comes before the friend check, so a tournament keeps its extras even if IsWithFriendGame
    // holds.
    if (state == PhaseMainmenu::State::TournamentStageSelect) return true;
    if (game.IsWithFriendGame()) return false;
    // Beginners lose the extras in OneOnOne only; the same StageSelect room in Single mode shows
    // them.
    return !(state == PhaseMainmenu::State::StageSelect && game.CurrentGameMode() == GameMode::OneOnOne &&
             AccountManager::Instance()->IsBeginner());
}

void CloseIfShown(Entry entry) {
    if (UIPopupPanel* panel = PanelOf(entry); panel && panel->_activeSelf()) panel->Out();
}

}  // namespace

void PhaseMainmenu::UpdateState() {
    // While a popup is up the request simply stays in s_nextState, and Step tries again in the
    // next frame.
    if (s_nextState == State::None || UIPopupPanelManager::CurrentLevel() != 0) return;
    // Cleared before it is acted on, so a request made while the room opens survives for the next
    // round.
    const State next = std::exchange(s_nextState, State::None);
    const auto  menu = Prefabs().panelMainMenu();
    // The menu that is there already only asks for something else, or no longer.
    if (next == State::Menu && m_state == next && menu->_activeSelf() && !menu->IsLeaving()) return menu->PlayWithFriend();
    ChangeState(next);
}

// Closes by m_state and opens by the argument, so m_state may only change between the two halves.
// It does not look at the popup level; callers who want to wait use SetState.
void PhaseMainmenu::ChangeState(State state) {
    const Room* next = RoomOf(state);
    if (const Room* last = RoomOf(m_state)) {
        UIPopupPanelManager::Unqueue(PanelOf(last->panel));  // a notice leads on before it has come up
        CloseIfShown(last->panel);
        if (last->isCarousel)
            for (const Entry extra : carouselExtras) CloseIfShown(extra);
        if (m_state == State::Menu) CloseIfShown(Entry::panelMyRank);
    }
    m_state = state;
    if (!next) return;

    UIPopupPanelManager::SubPanels others;
    const auto                     add = [&](Entry entry) { others.emplace_back(PanelOf(entry)); };
    // Bars that are already on the screen stay untouched from room to room; only a missing one
    // comes in along with the new room.
    for (const Entry bar : {Entry::panelTopMenu, Entry::panelBottomMenu})
        if (UIPopupPanel* panel = PanelOf(bar); panel && !panel->_activeSelf()) add(bar);
    if (state == State::Menu) add(Entry::panelMyRank);
    if (next->isCarousel) {
        if (ShowsExtras(state))
            for (const Entry extra : {Entry::panelEquipmentIcon, Entry::panelNewUpdateIcon, Entry::panelMyRankStage, SideIcon()})
                add(extra);
        add(Entry::panelStageSelectArrow);
    }
    UIPopupPanelManager::Play(PanelOf(next->panel), std::move(others));
    // The back button leads to the Menu through Back, so in the Menu itself it has nowhere to go.
    if (const auto bar = Prefabs().panelBottomMenu()) state == State::Menu ? bar->StopBackButton() : bar->PlayBackButton();
}

// The mode has to be set first, because ShowsExtras reads it while ChangeState puts the room
// together.
void PhaseMainmenu::ChangeRoom(GameMode mode, State state) {
    GameManager::Instance()->ChangeGameMode(mode);
    ChangeState(state);
}

// The battle and the mode are reset at once, but the Menu is only requested: the panels change in
// UpdateState, when no popup is left.
void PhaseMainmenu::Back() {
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    GameManager::Instance()->ChangeGameMode(GameMode::Invalid);
    SetState(State::Menu);
}

void PhaseMainmenu::OnQuitGame() { Scenes::Load("Quit"); }

void PhaseMainmenu::Step() {
    UpdateState();
    OpenChallenge();
    if (HasNoticeMove() && UIPopupPanelManager::CurrentLevel() == 0) UpdateNoticeMove();  // a friend's challenge came first
    // A notice can change the phase; the new day, the greetings and the question about quitting
    // belong to the lobby alone.
    if (!IsEnter()) return;
    if (AttendanceManager::Instance()->IsNextDue()) AskForNewDay();
    m_welcome.GoOn();
    // Limited to the Menu with nothing on top, so a press meant for a popup does not bring up the
    // question about quitting too.
    if (Input::IsBackPressed() && m_state == State::Menu && UIPopupPanelManager::CurrentLevel() == 0)
        PopupUI::OpenQuitGame(Bind<&PhaseMainmenu::OnQuitGame>(this));
}

// ---- midnight ------------------------------------------------------------------------------------------------------

/// Who has played past it finds here what others get by signing in.
void PhaseMainmenu::AskForNewDay() {
    constexpr double NextTry = 60;  // seconds, in case nobody answers
    // Moves the due time on before the request goes out. Otherwise IsNextDue would still hold in
    // the next frame, and Step would send a login per frame until the answer came.
    AttendanceManager::Instance()->AskIn(NextTry);
    OVApi::Instance()->Login(AccountManager::Instance()->UID, Bind<&PhaseMainmenu::OnNewDay>(this));
}

void PhaseMainmenu::OnNewDay(bool isSuccess, int, const std::string& text) {
    // A text that cannot be parsed goes on as an empty Json, so ApplyNewDay has to cope with one.
    // If it returns false, neither the offers nor the greeting follow.
    if (!isSuccess || !ApplyNewDay(Json::Parse(text).value_or(Json()))) return;
    OVNetwork::Instance()->CashShopEventInfoReq(Bind<&PhaseMainmenu::ShopEventCallback>(this));
    m_welcome.GreetNewDay();
}

// ---- where notices lead --------------------------------------------------------------------------------------------

void PhaseMainmenu::UpdateNoticeMove() {
    // Returns before the notice is taken, so it is kept and Step follows it after the challenge
    // has closed.
    if (ChallengeUI::IsOpen()) return;
    const auto play = [](GameMode mode, Phase phase) {
        GameManager::Instance()->ChangeGameMode(mode);
        PhaseManager::Instance()->ChangePhase(phase);
    };
    // The tab is a static of the page's panel and is set before the shop opens, so that the page
    // can find it there. A page other than Ball or Pin counts as Lane.
    const auto special = [](EquipTitleType page, bool opensMain) {
        (page == EquipTitleType::Ball  ? PanelBallMain::_eOpenTapType
         : page == EquipTitleType::Pin ? PanelPinMain::_eOpenTapType
                                       : PanelLaneMain::_eOpenTapType) = CommonDefine::EquipSubType::Special;
        ShopUI::OpenEquipmentShop(page, opensMain);
    };
    // Asked for by the slot machine and the roulette; HighLow looks at IsDeliberate alone. A
    // notice that is refused is used up all the same, and the player stays in the lobby.
    const bool mayGamble = !AccountManager::Instance()->IsDeliberate && CheckAge::IsAdultUser();

    // Taken out before it is followed, so it runs once, and a notice set by the destination itself
    // is not wiped afterwards.
    switch (std::exchange(s_noticeMove, NoticeMove::Invalid)) {
        case NoticeMove::StageSelect_1on1: return ChangeRoom(GameMode::OneOnOne, State::StageSelect);
        case NoticeMove::StageSelect_Single: return ChangeRoom(GameMode::Single, State::StageSelect);
        case NoticeMove::Tournament: return ChangeRoom(GameMode::Tournament, State::TournamentStageSelect);
        case NoticeMove::StageSelect_TrickShot:
            // Checked before ChangeRoom, so the game mode stays as it was when trick shots are
            // switched off.
            if (!ABTestManager::Instance()->GetTrickshotEnable()) return PopupUI::OpenComingSoon();
            return ChangeRoom(GameMode::TrickShot, State::StageSelect_TrickShot);
        case NoticeMove::WeeklyChallenge: return WeeklyChallengeUI::OpenWeeklyChallenge();
        case NoticeMove::SlotMachine:
            if (mayGamble) play(GameMode::MiniGame, Phase::Minigame);
            return;
        case NoticeMove::Roulette:
            if (mayGamble) play(GameMode::MiniGame, Phase::MinigameRullet);
            return;
        case NoticeMove::HighLow:
            if (!AccountManager::Instance()->IsDeliberate) play(GameMode::MiniGame, Phase::MinigameHighLow);
            return;
        case NoticeMove::MinigameJackpotKingUI: return GameManager::Instance()->ChangeGameMode(GameMode::MinigameJackpotKing);
        case NoticeMove::PlayWithFriends: return PlayWithFriendsUI::OpenPlayWithFriends();
        case NoticeMove::Shop: return ShopUI::OpenShop();
        case NoticeMove::Shop_Special: return ShopUI::OpenSpecialShop();
        case NoticeMove::Shop_Chip: return ShopUI::OpenChipShop();
        case NoticeMove::Shop_Cash: return ShopUI::OpenCashShop();
        case NoticeMove::Shop_Ticket: return ShopUI::OpenTicketShop();
        case NoticeMove::Shop_IngameItem: return ShopUI::OpenPowerShop();
        case NoticeMove::Shop_Ball: return ShopUI::OpenEquipmentShop(EquipTitleType::Ball, false);
        case NoticeMove::Shop_BallSpecial: return special(EquipTitleType::Ball, false);
        case NoticeMove::Shop_PinSpecial: return special(EquipTitleType::Pin, false);
        case NoticeMove::Shop_LaneSpecial: return special(EquipTitleType::Lane, false);
        case NoticeMove::Shop_OpenMainShopBallSpecial: return special(EquipTitleType::Ball, true);
        case NoticeMove::Shop_OpenMainShopPinSpecial: return special(EquipTitleType::Pin, true);
        case NoticeMove::Shop_OpenMainShopLaneSpecial: return special(EquipTitleType::Lane, true);
        default: return;
    }
}

// ---- challenges from friends ---------------------------------------------------------------------------------------

/// Nothing disturbs a purchase.
bool PhaseMainmenu::OpenChallenge() {
    // Returning false uses nothing up: Step asks again in the next frame, and the invitation opens
    // when the purchase is done.
    if (ChallengeUI::IsOpen() || !PlayWithFriendManager::Instance()->IsRecieved() || ShopManager::Instance()->IsProcessing())
        return false;
    ChallengeUI::Open();
    return true;
}

/// Once a run, in a quiet moment: a friend who wanted to play while the player was away. All friends are gone through for
/// that, so it need not happen in every frame.
Routine PhaseMainmenu::OfflineChallengeCheck() {
    // The flag is not reset on leaving, so after one announcement the routine ends at once on
    // later entries.
    while (!m_isOfflineChallengeOpen) {
        co_await Seconds(1);
        // Goes on waiting instead of ending, so a player who signs in to Facebook later is still
        // served.
        if (!AccountManager::Instance()->IsFacebookLogin()) continue;
        // An invitation that has arrived counts as the announcement, and the friends need not be
        // gone through.
        if (PlayWithFriendManager::Instance()->IsRecieved())
            m_isOfflineChallengeOpen = true;
        else if (UIPopupPanelManager::CurrentLevel() == 0)
            m_isOfflineChallengeOpen = FriendManager::Instance()->OfflineFriendAlarm();
    }
}

// An opponent without a stage leads on to the choice of a hall, and the battle is kept. Otherwise
// it is cancelled, and who was in a friend game goes back to the list of friends or to the
// ranking.
void PhaseMainmenu::ReturnToFriends() {
    GameManager&           game    = *GameManager::Instance();
    PlayWithFriendManager& battles = *PlayWithFriendManager::Instance();
    // Who has been asked after a match whether he wants to play with somebody chooses the hall now.
    if (const auto chosen = battles.CurrentOpponentInfo(); chosen && !battles.CurrentStageID())
        return ChallengeFromList(*chosen, CommonDefine::UIMode::PlayWithFriends);
    battles.CancelFriendBattle();  // it is over, however it has ended: the next friend who asks finds the player free
    if (!game.IsWithFriendGame()) return;
    Prefabs().panelMainMenu()->PlayWithFriend();  // nobody is left to choose a game for
    // Leaves only a notice, since OnEnter calls UpdateNoticeMove after this method.
    if (game.CurrentUIMode() == CommonDefine::UIMode::PlayWithFriends) return SetNoticeMove(NoticeMove::PlayWithFriends);
    PopupUI::OpenTotalRanking(1);
    game.ChangeGameMode(GameMode::Invalid);
    // OnEnter has run UpdateState by now, so this request waits for Step, which opens the Menu
    // when no popup is up.
    if (m_state != State::Menu) SetState(State::Menu);
}

}  // namespace bowling
