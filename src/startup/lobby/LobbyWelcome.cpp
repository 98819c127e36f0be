#include "startup/lobby/LobbyWelcome.h"

#include "core/CheckAge.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/MissionManager.h"
#include "match/phases/AfterGamePopups.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/select/ChallengeUI.h"
#include "modes/tournament/TournamentManager.h"
#include "rewards/awards/AchievementUI.h"
#include "rewards/events/PanelPopupSurveyEvent.h"
#include "services/ABTestManager.h"
#include "services/GDPRManager.h"
#include "shop/offers/HotDealManager.h"
#include "social/friends/DailyPopupUI.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

using CommonDefine::Phase;

/// Signed in at least once more since the first match was won.
static bool HasComeBackAfterWinning() {
    const AccountManager& account = *AccountManager::Instance();
    return account.ConnectCount >= 2 && account.IsTutorialWin;
}

static bool IsTutorialOver() {
    const AccountManager& account = *AccountManager::Instance();
    if (!account.IsNewInstaller) return true;
    if (!ABTestManager::Instance()->GetTutorialNewVersion()) return account.ClearBeginnerTutorial;
    return !WeeklyChallengeUI::OpenTutorialChallenge && HasComeBackAfterWinning();
}

static bool IsUndisturbed() {
    const GameManager& game       = *GameManager::Instance();
    const bool         isInArcade = game.CurrentGameMode() == CommonDefine::GameMode::MiniGame || game.IsJackpotKing();
    return !ChallengeUI::IsOpen() && !PhaseMainmenu::HasNoticeMove() && !isInArcade;
}

void LobbyWelcome::Greet(int entryCount, bool isLed) {
    m_isFirstEntry = entryCount <= 1;
    m_isLed        = isLed;
    m_isGreeting   = true;
    m_roomLevel    = ChallengeUI::IsOpen() ? 0 : UIPopupPanelManager::CurrentLevel();
    m_waiting.clear();
    if (!IsTutorialOver()) return;
    if (GDPRManager::Instance()->IsShowSessionTargetedAd())
        GDPRManager::Instance()->ClickGetAd(Bind<&LobbyWelcome::callNextStep>(this), "video_ad", true);
    else
        callNextStep(false);
}

/// The question about adverts may be answered when the lobby has been left: then nothing comes up any more.
void LobbyWelcome::callNextStep(bool) {
    if (!std::exchange(m_isGreeting, false) || PhaseManager::Instance()->CurrentPhase() != Phase::Mainmenu) return;
    // Whoever leaves a cup between two matches, or wins it there, has not heard of his new levels.
    AfterGamePopups::OpenLevelUpOrBall(std::exchange(TournamentManager::Instance()->NewLevels, 0));
    if (PlaysFreeSlotMachine()) {
        Patience::Spend(Patience::News);
        return PhaseManager::Instance()->ChangePhase(Phase::Minigame);
    }
    m_waiting = {{&LobbyWelcome::GreetOnce, Patience::News},
                 {&LobbyWelcome::Advertise, Patience::Wish},
                 {&LobbyWelcome::Offer, Patience::Wish},
                 {&LobbyWelcome::AskForRating, Patience::Wish},
                 {&LobbyWelcome::AskForFriends, Patience::Wish}};
    GoOn();
}

void LobbyWelcome::GreetNewDay() {
    Patience::Follow(Phase::Title);  // he bears as much as if he had come today
    m_waiting.emplace_front(&LobbyWelcome::GreetOnce, Patience::News);
}

/// What comes up later does not lie over what came first, nor over a friend who waits for an answer. Awards go before the rest,
/// or daily missions would keep them waiting.
void LobbyWelcome::GoOn() {
    const bool isFree =
        Patience::IsBetweenMatches() && UIPopupPanelManager::CurrentLevel() <= m_roomLevel && Patience::Bears(Patience::News);
    AchievementUI::CanShowPopup(isFree);  // for beginners, too: the first win brings an award
    if (!isFree || m_waiting.empty() || AchievementUI::Instance()->HasPopups() || HotDealManager::Instance()->HasSome()) return;
    const auto [step, matter] = m_waiting.front();
    if (!Patience::Bears(matter)) return;
    m_waiting.pop_front();
    (this->*step)();
}

static void Bring(void (*open)(), Patience::Matter matter) {
    open();
    Patience::Spend(matter);
}

void LobbyWelcome::Offer() {
    const AccountManager& account = *AccountManager::Instance();
    const int             games   = account.AllGamePlayCount;
    const bool            isEarly = games == 1 || games == 2;
    const bool            isReady =
        !account.IsNewInstaller ||
        (!isEarly && (ABTestManager::Instance()->GetTutorialNewVersion() || (games > 2 && account.ClearBeginnerTutorial)));
    if (isReady && !GameManager::Instance()->IsWithFriendGame()) HotDealManager::Instance()->PlayMainmenu();  // a friend waits
}

void LobbyWelcome::AskForFriends() {
    if (GameManager::Instance()->CurrentGameMode() == CommonDefine::GameMode::Invalid)
        DailyPopupUI::Open(CommonDefine::DailyLocation::MainMenu);
}

bool LobbyWelcome::PlaysFreeSlotMachine() const {
    const AccountManager& account = *AccountManager::Instance();
    return IsUndisturbed() && !m_isLed && !account.IsOpenedSlotMachine && !(m_isFirstEntry && account.IsNewUser) &&
           account.CanPlayFreeSlotMachine && !account.IsDeliberate && CheckAge::IsAdultUser() && Patience::Bears(Patience::News);
}

/// For missions and for what is advertised.
static bool IsReadyForMore() {
    const AccountManager& account = *AccountManager::Instance();
    if (!account.IsNewInstaller) return true;  // a trial for beginners takes nothing from the others
    return ABTestManager::Instance()->GetTutorialNewVersion() ? HasComeBackAfterWinning() : account.ClearBeginnerTutorial;
}

void LobbyWelcome::GreetOnce() {
    const AccountManager& account = *AccountManager::Instance();
    SubscribeManager&     vip     = *SubscribeManager::Instance();
    // What a member has paid for is there for today alone. The stamp counts without being seen, and comes next.
    if (vip.Active && vip.IsTodayReward && std::exchange(vip.IsFirstSubscribeLogin, false)) {
        m_waiting.emplace_front(&LobbyWelcome::GreetOnce, Patience::News);
        return Bring([] { PopupUI::OpenSubscribeLogin(false); }, Patience::News);
    }
    if (IsUndisturbed() && account.ClearBeginnerTutorial && !(m_isFirstEntry && account.IsNewUser) && account.CanPlayAttendance)
        return Bring(PopupUI::OpenAttend, Patience::News);
    if (std::exchange(vip.HasEnded, false)) return Bring(PopupUI::OpenSubscribeExpire, Patience::News);
    if (vip.RestoredIsSubscribeItem)
        return Bring([] { SubscribeManager::Instance()->OpenPanelPopupVIPPurchased(true); }, Patience::News);

    MissionManager& missions = *MissionManager::Instance();
    if (IsReadyForMore() && IsUndisturbed() && !GameManager::Instance()->IsWithFriendGame() && MissionManager::IsForPlayer() &&
        missions.IsClearCurrentMission() && !missions.Untold().empty()) {
        missions.ReSetClearState();
        Bring(PopupUI::OpenMissionClear, Patience::News);
    }
}

void LobbyWelcome::Advertise() {
    if (!IsReadyForMore()) return;
    if (PopupUI::Instance()->CanOpenMainEventPopup)
        PopupUI::OpenPopupMainEvent();  // counts itself, if it has something to offer
    else if (PanelPopupSurveyEvent::IsValidSurvey())
        Bring(PopupUI::OpenPopupSurveyEvent, Patience::Wish);
}

void LobbyWelcome::AskForRating() {
    using CommonDefine::ratePopupDelayPlayCount, CommonDefine::ratePopupStartPlayCount;
    const int wins = AccountManager::Instance()->GameWinCount;
    if (!AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType::Rate) || wins < ratePopupStartPlayCount)
        return;
    const int due = wins - (wins - ratePopupStartPlayCount) % ratePopupDelayPlayCount;
    if (std::exchange(m_lastRatePlayCount, due) != due) Bring(PopupUI::OpenRatePopup, Patience::Wish);
}

}  // namespace bowling
