// What scripts can say about all that a player has, as the game shows it:
//
//     holdings right          a new sign-in, which ends in the lobby, brings exactly the same
//     holdings keep NAME      notes them
//     holdings like NAME      they are as they were noted then
//     another NAME            he plays on this device from now on; at the first time he is a new player. Without a name it is
//                             the one of the beginning again
#include "core/MainMenuBadgeManager.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AdManager.h"
#include "data/SubscribeManager.h"
#include "data/awards/AchievementManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/workshop/Script.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "shop/frame/ShopManager.h"
#include "social/gifts/GiftBoxManager.h"
#include "ui/PopupUI.h"

#include <set>
#include <sstream>

namespace bowling {

namespace {

using Line     = std::vector<std::string>;
using Holdings = std::map<std::string, std::string>;

// A space follows every part, the last and an empty one too, so Text(3, false) is "3 0 ". Texts
// are compared letter by letter: another number or order of parts is already a difference.
std::string Text(const auto&... parts) {
    std::ostringstream text;
    ((text << parts << ' '), ...);
    return text.str();
}

// Which balls he has counts, not how many of each: ids that come twice end in one entry.
void AddThings(Holdings& all) {
    const EquipmentManager& mine  = *EquipmentManager::Instance();
    const std::set<int>     balls = {mine.BallIds().begin(), mine.BallIds().end()};
    for (const int ball : balls) all["ball " + std::to_string(ball)] = "owned";
    // Only designs of which he has something get an entry. One that is not active, with the pieces
    // 1, 0, 1, reads "collected 2 pieces ", so a single new piece shows as a difference.
    for (const auto type : {CollectEquipmentInfo::Type::Pin, CollectEquipmentInfo::Type::Lane})
        for (const auto& design : EquipmentInfoManager::Instance()->CollectEquipmentInfos(type))
            if (mine.GetCollectEquipmentInfo(design->id))
                all["design " + std::to_string(design->id)] =
                    Text(design->isActive ? "owned" : "collected", std::ranges::count(design->arrCollectPiece, 1), "pieces");
    all["alleys"] = Text(mine.InteriorCount());
    all["in use"] = Text(mine.CurrentBallId(), mine.CurrentPinId(), mine.CurrentLaneId(), mine.CurrentInteriorID());
}

// A product that was neither bought nor is sold out gets no entry at all. Difference() takes a
// missing entry and an empty text for the same, so nothing is lost by that.
void AddPurchases(Holdings& all) {
    const ShopManager& shop = *ShopManager::Instance();
    for (const std::string& id : ShopInfoManager::Instance()->GetStoreProductIds()) {
        const int product = ShopInfoManager::Instance()->GetCashShopInfoFromProductID(id)->id;
        if (shop.GetPurchaseCount(product) || shop.IsSoldOut(product))
            all["product " + std::to_string(product)] =
                Text(shop.GetPurchaseCount(product), shop.IsSoldOut(product) ? "sold out" : "");
    }
    const SubscribeManager& club = *SubscribeManager::Instance();
    all["club"]                  = Text(*club.Active, *club.IsTrial, *club.IsTodayReward, *club.SelectedItem, club.HasEnded);
    all["adverts"]               = AccountManager::Instance()->IsADFree ? "none" : "some";
    all["first purchase"]        = Text(static_cast<int>(*AccountManager::Instance()->eFirstPurchaseState));
}

void AddDeeds(Holdings& all) {
    const AccountStatisticsManager& games = *AccountStatisticsManager::Instance();
    all["throws"]                         = Text(games.StrikeCount, games.StrikeCombo, games.SpareCount);
    all["matches"] =
        Text(games.TotalWinCount, games.TotalPlayCount, games.TournamentWonCnt, games.TournamentPlayCnt, games.TrickShotWonCnt,
             games.TrickShotPlayCnt, games.Pin100WonCnt, games.Pin100PlayCnt, games.QuickFireWonCnt, games.QuickFirePlayCnt);
    all["wins"]     = Text(games.TotalWinningChip, games.RematchCount, games.CurrentWinStreak, games.MaxWinStreak);
    all["missions"] = Text(MissionManager::Instance()->CurrentProgress());
    using CommonDefine::PeriodicRewardType;
    all["films"] =
        Text(AccountRewardManager::Instance()->GetPeriodicRewardCount(PeriodicRewardType::ePeriodicRewardType_Progressive));
    const AccountManager& account = *AccountManager::Instance();
    // The count is cut off at 2, so that 2 and 5 introductions are the same to the comparison.
    all["introductions"]          = Text(std::min(account.BeginnerTutorialCount, 2), account.IsTutorialWin,
                                         account.ClearBeginnerTutorial);  // two are enough
    // Without a place in a league the text is empty, which Difference() reads like no entry.
    const auto league             = RankManager::Instance()->MyInfo(RankingType::League, 0);
    all["league"]                 = league ? Text(league->i32MainLeagueID, league->Score) : "";
    for (const auto& award : AchievementInfoManager::Instance()->GetAchievement())
        all["award " + award->title] = Text(AchievementManager::Instance()->GetCurrentProgress(award->id));
}

/// What screens count beside his things.
void AddMarks(Holdings& all) {
    const AccountManager& account = *AccountManager::Instance();
    const GiftBoxManager& gifts   = *GiftBoxManager::Instance();
    all["arcade"]                 = Text(account.MinigamePlayPossibleCount(), account.MinigameJackpotKingPossibleCount(),
                                         account.MinigameRushPossibleCount());
    all["free chips"]             = Text(account.IsInCollectTime());
    all["invited"]                = Text(*account.InviteFriendCount, *account.DailyInviteCnt);
    for (const RewardType what : {RewardType::Chip, RewardType::Stamina})
        all["favours " + std::string(NameOf(what))] = Text(gifts.SendCount(what), gifts.ReqCount(what));
    // Entries go from 1 up to and including QuickFire; whatever the enum has behind that is not
    // compared.
    for (int entry = 1; entry <= static_cast<int>(EMAIN_MENU_ID::QuickFire); ++entry)
        all["badge " + std::string(NameOf(EMAIN_MENU_ID(entry)))] =
            Text(MainMenuBadgeManager::Instance()->Get(EMAIN_MENU_ID(entry)));
    // Here the last value is only the end mark: reasons run from 0 to the one before MaxNum.
    for (int reason = 0; reason < static_cast<int>(CommonDefine::RewardType::MaxNum); ++reason)
        all["reward " + std::string(NameOf(CommonDefine::RewardType(reason)))] =
            Text(AccountRewardManager::Instance()->IsRewardPossible(CommonDefine::RewardType(reason)));
    all["seasons"] = Text(PopupUI::SeasonPopupCount());
    all["news"]    = Text(AdManager::Instance()->NewsfeedCountBage);
    all["week"]    = Text(WeeklyChallengeInfo::Instance()->DicWeeklyChallengeState().size(),
                          WeeklyChallengeInfo::Instance()->CurChallengeID());
}

// Takes a picture of the player as plain texts, which stay as they are when the managers change
// later. The helpers write into one map, so a new entry needs a name that none of them uses, or it
// silently replaces the other one.
Holdings Count() {
    const AccountManager& account = *AccountManager::Instance();
    Holdings              all     = {{"level", Text(*account.Level, *account.Exp)},
                                     {"chips", Text(*account.Chip)},
                                     {"cash", Text(*account.Cash)},
                                     {"gems", Text(*account.Diamond)},
                                     {"tickets", Text(*account.Ticket)},
                                     {"hearts", Text(*account.Stamina)}};
    for (const auto item :
         {CommonDefine::InGameItem::SizeUp, CommonDefine::InGameItem::NoGutter, CommonDefine::InGameItem::SplitBall})
        all["item " + std::to_string(static_cast<int>(item))] = Text(account.GetInGameItemCount(item));
    AddThings(all);
    AddPurchases(all);
    AddDeeds(all);
    AddMarks(all);
    return all;
}

/// Empty if there is none.
std::string Difference(Holdings before, Holdings now) {
    std::string found;
    // Looking up a name that is gone puts an empty text there, so a lost ball 7 is told as "ball
    // 7: owned-> ", while an entry that was empty before is no difference. Because the lookup
    // writes into the map, this works on copies.
    for (const auto& [name, text] : before)
        if (now[name] != text) found += "\n  " + name + ": " + text + "-> " + now[name];
    // Only names that were not there before are left for this pass. Those that the first one has
    // added are all in the older map, so nothing is told twice.
    for (const auto& [name, text] : now)
        if (!before.contains(name) && !text.empty()) found += "\n  " + name + ": -> " + text;
    return found;
}

// Goes through the script command, so that it is the same sign-in that scripts use. Like the
// commands themselves it answers with an empty text if all went well, and otherwise with what is
// wrong.
std::string SignIn() {
    std::istringstream line("signin");
    return RunScript(line, "holdings") ? "" : "he does not get in";
}

// Notes and compares without signing in; any word other than keep and like leads to the new
// sign-in. A missing word, or a name under which nothing was noted, makes at() throw instead of
// comparing with nothing.
std::string Look(const Line& words) {
    // The notes last as long as the program, so they outlive a new sign-in and a change of player.
    // Keeping under a name once more replaces the older note.
    static std::map<std::string, Holdings> noted;
    RunFor(1);  // for what is still on its way
    const Holdings shown = Count();
    if (words.at(1) == "keep") return noted[words.at(2)] = shown, "";
    if (words[1] == "like") {
        const std::string other = Difference(noted.at(words.at(2)), shown);
        return other.empty() ? "" : "the player has something else than then:" + other;
    }
    // What the game showed was counted above, before this. The sign-in must come between the two
    // counts, or the game would be compared with itself.
    if (const std::string fault = SignIn(); !fault.empty()) return fault;
    RunFor(2);  // for what the lobby asks
    // In the message, the left side of the arrow is what the game had shown and the right side is
    // what the new sign-in brought.
    const std::string wrong = Difference(shown, Count());
    return wrong.empty() ? "" : "the game has shown what the server does not know:" + wrong;
}

// Changes the account and signs in with it. The ids are kept here by name, for as long as the
// program runs, so that a player can be called back.
std::string ChangePlayer(const Line& words) {
    static std::map<std::string, std::string> ids;
    static std::string                        last;
    AccountManager&                           account = *AccountManager::Instance();
    const std::string                         name    = words.size() > 1 ? words[1] : "";
    // Whoever leaves is noted under his own name before the account changes, since afterwards his
    // id is gone from it. At first the last name is empty: "another Bob" files the first player
    // under no name, and a later "another" without a name files Bob and finds the first one again.
    ids[std::exchange(last, name)]                    = account.UID;
    // A name that was not met before has no id yet and gets an empty one here. His real one is
    // read when he leaves.
    account.ChangeAccount(ids[name]);
    return SignIn();
}

// Each function gets the whole line, with the command itself as words[0], so its arguments begin
// at 1. An empty answer means success, any other text is the fault.
const ScriptCommand commands[] = {{"holdings", Look}, {"another", ChangePlayer}};

}  // namespace

}  // namespace bowling
