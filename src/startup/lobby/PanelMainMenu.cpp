/*
 * Fills the main menu each time it is entered, then keeps it current through account, friend list
 * and offer events and a routine that counts online friends. The timed offer, the free pack and
 * the login button share one place: ShowLogin draws lots for the login button, and
 * SetCashShopEvent then settles who gets the place, so it has to run after ShowLogin. Entries that
 * lead to another room of the lobby go through Enter, which sets the game mode before the lobby's
 * state.
 */
#include "startup/lobby/PanelMainMenu.h"

#include "core/CheckAge.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/MainMenuBadgeManager.h"
#include "core/OptionManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AdManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "minigames/menu/PanelMiniGamesMenu.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "modes/select/ChallengeUI.h"
#include "modes/stages/StageInfoManager.h"
#include "modes/stages/TrickShotInfo.h"
#include "net/game/OVNetwork.h"
#include "services/ABTestManager.h"
#include "services/NewsfeedController.h"
#include "shop/frame/ShopOffers.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"
#include "social/network/FacebookManager.h"
#include "startup/lobby/PanelMainMenuTutorial.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "startup/lobby/ShopEventButton.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelMainMenu, UIPopupPanel)

using CommonDefine::GameMode;
using Reason = CommonDefine::RewardType;
using State  = PhaseMainmenu::State;

/// Who chooses a game of his own is no longer about to challenge a friend, and others may challenge him.
static void Enter(GameMode mode, State state) {
    GameManager::Instance()->ChangeGameMode(mode);
    // Asked after the mode has changed, so it judges the game being entered: OneOnOne drops a
    // pending friend battle, PlayWithFriends keeps it.
    if (!GameManager::Instance()->IsWithFriendGame()) PlayWithFriendManager::Instance()->CancelFriendBattle();
    PhaseMainmenu::SetState(state);
}

void PanelMainMenu::OnIn(bool isFirstCall) {
    // Subscribing on every entry would run the handlers several times for one event. The
    // subscriptions stay when the menu is hidden, so OnAccountChanged and OnOffersChanged check
    // for themselves whether it is active.
    if (isFirstCall) {
        AccountManager::Changed += Bind<&PanelMainMenu::OnAccountChanged>(this);
        FriendManager::ListChanged += Bind<&PanelMainMenu::SetMenuBadge>(this);
        ShopOffers::OffersChanged += Bind<&PanelMainMenu::OnOffersChanged>(this);
    }
    SetMenuBadge();
    UpdateNewsfeedCountBage();
    ShowPrizes();
    UnlockChallenge();
    ShowWhereToBegin();
    PlayWithFriend();
    ShowLogin();
    ShowLike();
    if (ABTestManager::Instance()->GetBowlingRushEnable()) {
        // The handler is in place before the request goes out, so the answer finds it.
        OVNetwork::Instance()->RequestBowlingRushInfoAck = Bind<&PanelMainMenu::RequestBowlingRushGameInfoAck>(this);
        OVNetwork::Instance()->RequestBowlingRushGameInfoReq();
    }
    SetCashShopEvent();
    AdManager::Instance()->OnCashStart();
    CallLater<&PanelMainMenu::PlayNewsfeed>(1);
    // The routine never ends by itself. Without this stop, each further entry could add another
    // loop writing to the same label.
    Stop(m_friendCount);
    m_friendCount = Run(CountOnlineFriends());
}

void PanelMainMenu::OnDisabled() {
    // Cancelling does not clear OpenTutorialChallenge, so an opening cut short by leaving can play
    // again on the next entry.
    Cancel<&PanelMainMenu::InvokeUnlockChallenge>();
    panelMainMenuTutorial->Stop();
}

// ---- what the entries tell -----------------------------------------------------------------------------------------

void PanelMainMenu::SetMenuBadge() {
    const FriendManager& friends = *FriendManager::Instance();
    // Until the friend list is complete nothing is reported, and the earlier answer stands. One
    // friend not yet accepted among three gives true; an empty list gives false.
    if (friends.IsUpdateFriendComplete())
        MainMenuBadgeManager::Instance()->Asked(!std::ranges::all_of(friends.FriendInfos(), &FriendInfo::isAccept));
    const ABTestManager& flags = *ABTestManager::Instance();
    // A value of 0 hides the badge, 2 reads "Hot" and any other value "New". An entry whose
    // feature is switched off counts as 0, whatever the badge manager holds.
    const auto           show  = [](const Ref<Label>& badge, EMAIN_MENU_ID entry, bool isOn = true) {
        const int value = isOn ? MainMenuBadgeManager::Instance()->Get(entry) : 0;
        badge->SetActive(value != 0);
        badge->SetKey(value == 2 ? "Hot" : "New");
    };
    show(labelVsBadge, EMAIN_MENU_ID::Match);
    show(labelTournamentBadge, EMAIN_MENU_ID::Tournament);
    show(labelMinigameBadge, EMAIN_MENU_ID::MiniGame, flags.GetBowlingRushEnable());
    show(labelWithFriendsBadge, EMAIN_MENU_ID::FriendBattle);
    show(labelChallengeBadge, EMAIN_MENU_ID::WeeklyChallenge, flags.GetChallengeNewRewardEnable());
    show(m_labelTrickShotBadge, EMAIN_MENU_ID::TrickShotGame, flags.GetTrickshotEnable());
}

void PanelMainMenu::UpdateNewsfeedCountBage() {
    const int unread = AdManager::Instance()->NewsfeedCountBage;
    labelNewsfeedCountBadge->SetActive(unread > 0);
    labelNewsfeedCountBadge->SetText(std::to_string(unread));
    // Depends on all news, not on the unread ones: once everything is read the badge goes but the
    // button stays.
    btnNewsfeed->SetActive(NewsfeedController::Instance()->TotalNews() > 0);
}

/// The most that the player can win, and how long this week's challenges stay. What is unknown stays away.
void PanelMainMenu::ShowPrizes() {
    const AccountManager& account = *AccountManager::Instance();
    int64_t               prize   = 0;
    using CommonDefine::StageType;
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos({StageType::Matching, StageType::Matching100}, false)) {
        // For a beginner only the lesson stage counts, whatever its required level; for everyone
        // else the level decides.
        const bool isLesson = stage->id == ShardConfigInfo::Instance()->BeginnerStageID();
        // The prize is worked out from twice the entry: a stage costing 500 chips passes 1000 to
        // FinalWinChip. The largest result wins, and if no stage qualifies the prize stays 0 and
        // is hidden below.
        if (account.IsBeginner() ? isLesson : stage->reqLevel <= account.Level)
            prize = std::max(prize, stage->FinalWinChip(2 * stage->entryChip));
    }
    goPrize->SetActive(prize > 0);
    labelPrize->SetText(Localisation::Get("Number", prize));

    goChallengeTime->SetActive(WeeklyChallengeInfo::Instance()->NextUpdateRemainTime() > 0);
}

void PanelMainMenu::UnlockChallenge() {
    const bool isLearning = ABTestManager::Instance()->GetTutorialNewVersion() && AccountManager::Instance()->IsNewInstaller;
    // Locked comes before opening: while LockChallenge is set, OpenTutorialChallenge has no
    // effect. Outside the tutorial both are false, so the ordinary button shows at once.
    const bool isLocked   = isLearning && WeeklyChallengeUI::LockChallenge;
    const bool isOpening  = isLearning && !isLocked && WeeklyChallengeUI::OpenTutorialChallenge;
    goUnlockChallenge->SetActive(isLocked || isOpening);
    btnWeeklyChallenge->SetActive(!isLocked && !isOpening);
    AniUnlockChallenge->Restore();  // it has sprung open for the player before this one
    if (!isOpening) return;
    AniUnlockChallenge->Play();
    const ClipState* clip   = AniUnlockChallenge->At(0);
    // Without a clip the length is 0, so the entry is still unlocked by the delayed call instead
    // of staying shut.
    const float      length = clip ? clip->Length() : 0;
    // Touches are held off while the clip runs; InvokeUnlockChallenge lifts this when it ends.
    UIPopupPanelManager::Instance()->OpenTouchDefence(length);
    CallLater<&PanelMainMenu::InvokeUnlockChallenge>(length);
}
void PanelMainMenu::InvokeUnlockChallenge() {
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    // Cleared so that the next entry finds neither lock nor opening and shows the ordinary button
    // directly.
    WeeklyChallengeUI::OpenTutorialChallenge = false;
    goUnlockChallenge->SetActive(false);
    btnWeeklyChallenge->SetActive(true);
    PopupUI::OpenUnlockCongratulations(CommonDefine::UnLockTypes::Challenge);
}

/// Beginners are shown with a hand; whoever has come only a few times still sees the first entry blink.
void PanelMainMenu::ShowWhereToBegin() {
    constexpr int FewSignIns = 4;
    panelMainMenuTutorial->Play();
    // With the limit at 4, a ConnectCount of 3 still blinks and 4 no longer does. The new tutorial
    // turns the blinking off altogether.
    goOneOnOneBlink->SetActive(!ABTestManager::Instance()->GetTutorialNewVersion() &&
                               AccountManager::Instance()->ConnectCount < FewSignIns);
}

Routine PanelMainMenu::CountOnlineFriends() {
    // No count equals -1, so the first pass always writes the text. The wait sits in the loop
    // header, so the continue below still pauses for a second.
    for (int shown = -1;; co_await Seconds(1)) {
        const int count = FriendManager::Instance()->GetOnlineFriendCount();
        if (std::exchange(shown, count) == count) continue;
        m_FriendWifiImage->SetActive(count > 0);
        // Nobody online gives the general invitation, 1 the singular message, and 2 or more the
        // plural with the number.
        if (count == 0)
            m_labelFriendBattleMsg->SetKey("MainMenu_Challenge your Friends");
        else
            m_labelFriendBattleMsg->SetText(
                Localisation::Get(count == 1 ? "FriendBattle_OnlineCountMsg_1" : "FriendBattle_OnlineCountMsg", count));
    }
}

// ---- offer, free pack, or "Connect" --------------------------------------------------------------------------------

bool PanelMainMenu::FacebookView() const { return m_FacebookView && ShardConfigInfo::Instance()->CanShowFacebookMainBanner(); }

void PanelMainMenu::ShowLogin() {
    const bool isSignedIn = AccountManager::Instance()->IsFacebookLogin();
    // Draws from 0 to 29 win, about three visits in ten. This is only a first say:
    // SetCashShopEvent may withdraw the turn or grant it after all.
    m_FacebookView        = !isSignedIn && Random::Range(0, 100) < 30;
    btnFacebookLogin->SetActive(FacebookView());
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    const bool                  pays    = rewards.IsRewardPossible(Reason::FacebookLogin);
    goLoginGift->SetActive(pays);
    if (pays)
        labelRewardChip->SetText(
            Localisation::Get("FacebookLoginAd_Chip", rewards.GetRewardInfo(Reason::FacebookLogin)->rewardCost));
}

/// Who is connected can like the game's page, as long as that pays.
void PanelMainMenu::ShowLike() {
    goLike->SetActive(AccountManager::Instance()->IsFacebookLogin() &&
                      AccountRewardManager::Instance()->IsRewardPossible(Reason::FacebookLikeIt));
}

/// There is room for one of them. Who has come often and does not connect is shown the others, too; a pack that waits to be
/// collected comes before everything.
void PanelMainMenu::SetCashShopEvent() {
    const AccountManager& account  = *AccountManager::Instance();
    // Strictly more: with a LoginBtnCount of 5, the player counts as old from a ConnectCount of 6.
    const bool            isOld    = account.ConnectCount > ShardConfigInfo::Instance()->LoginBtnCount();
    const bool            canLogIn = !account.IsFacebookLogin() && !account.HasFreePack();
    // A turn won in ShowLogin lapses once the player is connected or holds a pack.
    m_FacebookView                 = m_FacebookView && canLogIn;
    // Has to come before the next line, which reads from the button's active state whether an
    // offer has taken the place.
    if (!FacebookView() && !account.HasFreePack()) btnShopEvent->Advertise();
    // A newcomer who can log in gets the login button even over an offer; an old player gets it
    // only if no offer is showing. FacebookView can still veto it through the shard's setting.
    if (canLogIn && (!isOld || !btnShopEvent->_activeSelf())) m_FacebookView = true;
    // A pack already held always shows. One that could be received needs the login button out of
    // the way and a connected or old player. Say LoginBtnCount is 5 and the player is not
    // connected and holds no pack: at ConnectCount 3 the login button shows, if the shard allows
    // it, and no pack; at 6, with an offer running and the draw lost, a receivable pack takes the
    // offer's place.
    const bool hasPack =
        account.HasFreePack() || (!FacebookView() && (account.IsFacebookLogin() || isOld) && account.CanRecvFreePackReward());
    btnFacebookLogin->SetActive(FacebookView());
    goFreePack->SetActive(hasPack);
    // Comes last because Advertise may have just switched the offer on.
    if (hasPack || FacebookView()) btnShopEvent->SetActive(false);
}

void PanelMainMenu::OnOffersChanged() {
    // A change that arrives while the menu is hidden can be skipped, since OnIn settles the place
    // afresh.
    if (_activeSelf()) SetCashShopEvent();
}

void PanelMainMenu::OnAccountChanged() {
    if (!_activeSelf()) return;
    UpdateNewsfeedCountBage();
    ShowPrizes();
    ShowLike();
    const AccountManager& account      = *AccountManager::Instance();
    // m_FacebookView still set on a connected account means the login has just happened.
    // SetCashShopEvent clears the flag, so later account changes do not come through here again.
    const bool            hasConnected = m_FacebookView && account.IsFacebookLogin();
    // The place is settled anew only for a fresh login or a held pack not yet on show; other
    // account changes leave the current offer alone.
    if (hasConnected || (account.HasFreePack() && !goFreePack->IsSelfActive())) SetCashShopEvent();
}

// ---- adverts -------------------------------------------------------------------------------------------------------

/// After a challenge a film may come, as often as the web API allows.
bool PanelMainMenu::IsRequestInterstitialsAd() const {
    const AccountManager& account = *AccountManager::Instance();
    const AdPacing&       pacing  = AdManager::Instance()->OptionWC;
    const int             played  = account.ChallengeModePlayCount;
    const auto            left    = PhaseManager::Instance()->LastPhase();
    // The pauses count challenges played. If the first film needs 3 and each further one 2 more, a
    // film asked for at 3 is followed by the next at 5 at the earliest. The player must also have
    // just come from a single game's or saga's result.
    return OptionManager::Instance()->IsViewInterstitialAD() && account.ConnectCount >= pacing.AdViewOverFirstLoginCnt &&
           !account.IsADFree && account.ChallengeModeInterstitialsAdCount < pacing.MaxAdViewCntForOnceLogin &&
           played >= pacing.AdViewOverPlayCntForOnceLogin &&
           (account.ChallengeModeInterstitialsAdCount == 0 ||
            played >= m_lastAdPlayCount + pacing.AdViewOverPlayCntAfterLastAdView) &&
           !WeeklyChallengeUI::IsOpen() &&
           (left == CommonDefine::Phase::SingleGameResult || left == CommonDefine::Phase::SagaResult);
}
void PanelMainMenu::PlayNewsfeed() {
    // A friend who has asked meanwhile does not wait for the end of the film.
    if (!_activeSelf() || ChallengeUI::IsOpen() || !IsRequestInterstitialsAd()) return;
    // Both counts are updated before the film is requested, so the request itself uses up the
    // allowance.
    m_lastAdPlayCount = AccountManager::Instance()->ChallengeModePlayCount;
    AccountManager::Instance()->AddChallengeModeInterstitialsAd();
    AdManager::Instance()->showInterstitialAd();
}

void PanelMainMenu::RequestBowlingRushGameInfoAck(bool bResult, const DateTime& dtRefreshPlayTime, int16_t i16RemainPlayCnt,
                                                  int16_t i16RemainViewADCnt) {
    // A failed answer leaves the earlier numbers in place and raises no event.
    if (!bResult) return;
    PanelMiniGamesMenu::BowlingRushRefreshPlayTime = dtRefreshPlayTime;
    PanelMiniGamesMenu::BowlingRushRemainPlayCnt   = i16RemainPlayCnt;
    PanelMiniGamesMenu::BowlingRushRemainViewADCnt = i16RemainViewADCnt;
    // Tells the listeners that the numbers have changed; this menu's own OnAccountChanged is among
    // them.
    AccountManager::Changed();
}

// ---- entries -------------------------------------------------------------------------------------------------------

void PanelMainMenu::PlayWithFriend() {
    // Being in a friend mode is not enough: an opponent must be known as well, otherwise the
    // ordinary faces stay.
    const bool isChoosing =
        GameManager::Instance()->IsWithFriendGame() && PlayWithFriendManager::Instance()->CurrentOpponentInfo();
    m_BgWithFriends->SetActive(isChoosing);
    friendFaces->SetActive(!isChoosing);
}
void PanelMainMenu::OnWithFriendClose() {
    PlayWithFriendManager::Instance()->CancelFriendBattle();
    GameManager::Instance()->ChangeGameMode(GameMode::Invalid);
    // With the mode now Invalid this finds no friend game and brings the ordinary view back.
    PlayWithFriend();
}

void PanelMainMenu::OnOneOnOne() {
    Enter(GameManager::Instance()->IsWithFriendGame() ? GameMode::PlayWithFriends : GameMode::OneOnOne, State::StageSelect);
}
void PanelMainMenu::OnTrickShot() {
    // Checked before the feature switch, so a player without the asset sees the download notice
    // even where trick shots are off.
    if (!DownloadAssetManager::Instance()->IsAsset("Hurdle"))
        return PopupUI::OpenNotice(Localisation::Get("PanelJackpotKing_StageDownload_Title"),
                                   Localisation::Get("PanelJackpotKing_StageDownload_Msg"));
    if (!ABTestManager::Instance()->GetTrickshotEnable()) return PopupUI::OpenComingSoon();
    TrickShotInfoManager::Instance()->Load();
    Enter(GameManager::Instance()->IsWithFriendGame() ? GameMode::TrickShotPlayWithFriends : GameMode::TrickShot,
          State::StageSelect_TrickShot);
}
void PanelMainMenu::OnTournament() {
    if (!ABTestManager::Instance()->GetIsTournament()) return PopupUI::OpenMenuTournament();
    Enter(GameMode::Tournament, State::TournamentStageSelect);
}
void PanelMainMenu::OnWeeklyChallenge() {
    if (GameManager::Instance()->IsWithFriendGame()) OnWithFriendClose();  // the menu stays below the map
    WeeklyChallengeUI::ClickOpenWeeklyChallenge();
}

void PanelMainMenu::OnMiniGame() {
    // If the check passes at once the game is entered here; otherwise going on is left to the
    // callback.
    if (CheckAge::CheckAdultUser(Bind<&PanelMainMenu::OkCheckAge>(this))) OkCheckAge();
}
void PanelMainMenu::OkCheckAge() { Enter(GameMode::MiniGame, State::Minigame); }

void PanelMainMenu::OnPlayWithFriends() { PlayWithFriendsUI::OpenPlayWithFriends(); }
void PanelMainMenu::OnFacebookLogin() { FacebookManager::Instance()->Login({}, true); }
void PanelMainMenu::OnNewsfeed() { NewsfeedController::Instance()->ShowBoard(); }
void PanelMainMenu::OnOffLine() { PopupUI::OpenMenuOffLine(); }

}  // namespace bowling
