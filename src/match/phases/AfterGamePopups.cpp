/*
 * Decides after a match what the player is told or offered. OpenAll runs the checks one after
 * another, and each opens its popup or returns without a trace. Open puts a panel up through
 * UIPopupPanelManager and books its matter with Patience; offers and rises in rank first ask
 * Patience::Bears, while friend requests and level-ups do not. What cannot be shown now is
 * dropped, except for a rise in rank and the membership offer, which are remembered in statics for
 * a later match.
 */
#include "match/phases/AfterGamePopups.h"

#include "data/AccountManager.h"
#include "data/AccountSwitch.h"
#include "data/ChangedAccountManager.h"
#include "data/awards/AchievementManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "rewards/rankings/PanelPopupGrandmasterRankup.h"
#include "services/ABTestManager.h"
#include "shop/equipment/PanelPopupBallUnlocked.h"
#include "shop/offers/HotDealManager.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/friends/FriendManager.h"
#include "ui/Patience.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling::AfterGamePopups {

using Entry = PrefabManager::Entry;

static AccountManager& Account() { return *AccountManager::Instance(); }
static void            Open(Entry entry, Patience::Matter matter) {
               UIPopupPanelManager::PlayPopup(dynamic_cast<UIPopupPanel*>(Prefabs().Get(entry)));
               Patience::Spend(matter);
}

void OpenFriendBattle() {
    const PlayWithFriendManager& battle = *PlayWithFriendManager::Instance();
    // A match lasts longer than a friend waits: who has given up meanwhile can be asked in his turn.
    if (!battle.IsRecieved() && !battle.CancelOpponentInfo()) return;
    PlayWithFriendsUI::CloseGameMatch();
    Open(Entry::panelPopupGameMatchReception, Patience::News);
}

void OfferFriendBattle() {
    const auto&       other   = PlayWithFriendManager::Instance()->InGameFacebookFriend();
    // Stays null when there was no such friend in the game; GetFriendInfo's result is checked
    // below as well.
    const FriendInfo* visitor = other ? FriendManager::Instance()->GetFriendInfo(other->uid) : nullptr;
    if (visitor && visitor->isOnline && Patience::Bears(Patience::Wish))
        Open(Entry::panelPopupGameMatchReception, Patience::Wish);
}

void OpenLevelUp() {
    ChangedAccountManager& changed = *ChangedAccountManager::Instance();
    if (changed.ChangeLevel() <= 0) return;
    changed.NewLevels = changed.ChangeLevel();
    Open(Entry::panelLevelUp, Patience::Level);
    AchievementManager::Instance()->LevelUp(Account().Level);
}

void OpenLevelUpOrBall(int levels) {
    if (levels <= 0) return;
    ChangedAccountManager::Instance()->NewLevels = levels;

    const int  level = Account().Level;
    auto       balls = PanelPopupBallUnlocked::BallsOf(level, levels);
    // Has to be chosen before the next line moves the list away; afterwards balls.empty() would no
    // longer tell whether a ball was unlocked.
    const auto popup = balls.empty() ? Entry::panelLevelUp : Entry::panelBallUnlocked;
    Prefabs().panelBallUnlocked()->SetBallShopProductInfoList(std::move(balls));
    Open(popup, Patience::Level);
    AchievementManager::Instance()->LevelUp(level);
}

static bool HasLearned() {
    const AccountManager& account = Account();
    if (!account.IsNewInstaller) return true;
    // Two measures of a beginner, depending on the tutorial he got: one counts connections, the
    // other games. An account that is not a new installation never gets this far.
    return ABTestManager::Instance()->GetTutorialNewVersion() ? account.ConnectCount >= 2 && account.IsTutorialWin
                                                              : account.AllGamePlayCount >= 3 && account.ClearBeginnerTutorial;
}

void OpenHotDeals(CommonDefine::HotDealShowLocation place) {
    if (HasLearned()) HotDealManager::Instance()->Play(place);
}

/// To a better place among the three best of his league.
static bool IsRise(const CRankingInfo& before, const CRankingInfo& now) {
    const bool isSameLeague =
        std::tie(now.i32MainLeagueID, now.i32SubLeagueID) == std::tie(before.i32MainLeagueID, before.i32SubLeagueID);
    // A smaller number is the better place: from 5 to 2 is a rise, from 5 to 4 is not among the
    // three best, and from 2 to 3 is a fall. Places in different leagues are not compared.
    return isSameLeague && now.Ranking >= 1 && now.Ranking <= 3 && now.Ranking < before.Ranking;
}

/// Where he stood before a rise that has to wait for a later match, and in which season.
static std::pair<std::shared_ptr<CRankingInfo>, int> risenFrom;
// Keeps a waiting rise from being told to the next account.
static const AccountSwitch::AtChange                 change([] { risenFrom = {}; });

static void OpenRankUp() {
    // Remembers which ranking object was told, not its values, and holds it weakly so as not to
    // keep it alive.
    static std::weak_ptr<CRankingInfo> told;
    const RankManager&                 ranks  = *RankManager::Instance();
    const int                          season = ranks.SeasonNumber(RankingType::League);
    const auto                         now    = ranks.MyInfo(RankingType::League, 0);
    if (!now || now == told.lock()) return;
    // The waiting rise is taken out at once and put back below only if it must wait again. It goes
    // before MyPrevInfo: if he rose from 5 to 2 and the previous entry says 2 by now, only the
    // waiting 5 still shows the rise. One from another season, or no longer true, is dropped.
    const auto [waiting, itsSeason] = std::exchange(risenFrom, {});
    const bool isStillTrue          = waiting && itsSeason == season && IsRise(*waiting, *now);
    const auto before               = isStillTrue ? waiting : ranks.MyPrevInfo(RankingType::League, 0);
    if (!before || !IsRise(*before, *now)) return;
    // `told` is not set here, so the same ranking is looked at again after the next match.
    if (!HasLearned() || !Patience::Bears(Patience::News)) return void(risenFrom = {before, season});
    told = now;
    Prefabs().panelPopupGrandmasterRankup()->SetPrevious(before);
    Open(Entry::panelPopupGrandmasterRankup, Patience::News);
}

static void OpenPiece() {
    EquipmentManager& things = *EquipmentManager::Instance();
    // The flag is cleared even if a beginner then sees nothing, so the piece is not announced
    // later.
    if (!std::exchange(things.IsCollectPiece, false)) return;
    const int  games      = ABTestManager::Instance()->GetTutorialNewVersion() ? 4 : 3;
    const bool isLearning = Account().AllGamePlayCount < games || !Account().ClearBeginnerTutorial;
    if (!Account().IsNewInstaller || !isLearning) PopupUI::OpenGotapieceT();
}

/// With the fifth game of a sign-in, or as soon as nothing else comes up.
static void OpenMembership() {
    constexpr int   Fifth   = 5;
    static bool     isDue   = false;
    AccountManager& account = Account();
    // The fifth game makes it due, and later games leave that alone: if Patience refuses after
    // game 5, game 6 asks again. A count below 5, as after a new sign-in, clears it.
    if (account.GamePlayCount <= Fifth) isDue = account.GamePlayCount == Fifth;
    // Needs at least the fourth connection, and a SubscribePopupCount of 0, 1 or 2.
    if (!isDue || account.ConnectCount <= 3 || account.IsADFree || account.SubscribePopupCount > 2 ||
        !Patience::Bears(Patience::Wish))
        return;
    isDue = false;
    Open(Entry::panelPopupVIPRecommand, Patience::Wish);
    account.AddSubscribePopupCount();
}

// The order is a ranking: what comes first spends the Patience that later ones ask for, so the
// membership offer gets only what is left.
void OpenAll() {
    OpenFriendBattle();
    OpenLevelUpOrBall(ChangedAccountManager::Instance()->ChangeLevel());
    OfferFriendBattle();
    OpenRankUp();
    PopupUI::OpenSeasonEnds();
    PopupUI::OpenSeasonStarts();
    OpenHotDeals();
    OpenPiece();
    OpenMembership();
}

}  // namespace bowling::AfterGamePopups
