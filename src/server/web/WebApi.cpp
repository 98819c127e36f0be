/*
 * Answers the pages of the game's web API: a page's name and its request as Json go in, a reply
 * with a result and an error code comes out. Answer chooses the method by the page, and Refuse
 * speaks instead when the server is not to serve. Accounts are looked up by UID, and a lookup has
 * two layers, empty outside if the storage fails and empty inside if nobody is found, which the
 * replies keep apart. Login builds the largest reply, and the static Add functions each put their
 * part into it. The patch is fixed at construction and only read afterwards.
 */
#include "server/web/WebApi.h"

#include "core/CommonDefine.h"
#include "core/MainMenuBadgeManager.h"
#include "core/define/Shop.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/storage/Settings.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/store/Values.h"
#include "simulation/pins/RackModel.h"

#include <filesystem>

namespace bowling {

namespace Key = OVPacketKey;
using Code    = eWebErrorCode;

static Json    Success() { return Json().Set(Key::Result, true).Set(Key::ErrorCode, static_cast<int>(Code::Common_Successed)); }
static Json    Refusal(int code) { return Json().Set(Key::Result, false).Set(Key::ErrorCode, code); }
static Json    Refusal(Code code) { return Refusal(static_cast<int>(code)); }
// In seconds: Refuse cuts it to hours by 3600, and AddSales takes the rest of a day from it.
static int64_t Now() { return TimeUtility::ToUtcTime(WallClock::UtcNow()); }

Json WebApi::Answer(const std::string& page, const Json& request, const Place& place) {
    if (!request.IsObject()) return Refusal(0);  // code 2 would make a version check come again at once
    if (page == "VersionCheck") return VersionCheck(request, place);
    if (page == "CheckUserType") return CheckUserType(request);
    if (page == "Registration") return Registration();
    if (page == "NewLogin") return Login(request, place);
    if (page == "LoginFacebook") return Join(request, Accounts::Network::Social, request[Key::FacebookUID].Text());
    // The network is told by which id the request has, not by a field of its own. If AppleID is
    // there at all, even empty, it decides, and Join then refuses an empty one.
    if (page == "SwitchAccount")
        return request.Find(Key::AppleID) ? Join(request, Accounts::Network::Apple, request[Key::AppleID].Text())
                                          : Join(request, Accounts::Network::Social, request[Key::FacebookUID].Text());
    if (page == "DormantAccount") return Withdraw(request);
    if (page == "PromotionEvent") return Success();
    if (page == "StoreOrder") {
        // The order may be replaced by a function from outside, and null is its sign of failure.
        // The client still has to get a proper refusal, as each reply needs its result and code.
        const Json answer = order(request);
        return answer.IsNull() ? Refusal(Code::Failed_Unknown) : answer;
    }
    return Refusal(Code::Failed_Unknown);
}

Json WebApi::Refuse(const std::string& page, eVersionCheckErrorCode reason) const {
    constexpr int Hour = 3600;
    // The reasons are codes of the version check alone. On another page the same number could mean
    // something else, so that gets the common failure.
    if (page != "VersionCheck") return Refusal(Code::Failed_Unknown);
    if (reason != eVersionCheckErrorCode::Failed_ClosedServer) return Refusal(static_cast<int>(reason));
    // Cut to the full hour, the closing began at most an hour ago and ends one to two hours from
    // now: at second 7,300 it is said to last from 7,200 to 14,400. The end moves on with each
    // hour, so it is never in the past while the server stays closed.
    return Refusal(static_cast<int>(reason))
        .Set(Key::ClosedServerText, "The lanes are being oiled.")
        .Set(Key::ClosedServerBeginUtcTime, Now() / Hour * Hour)
        .Set(Key::ClosedServerEndUtcTime, Now() / Hour * Hour + 2 * Hour);
}

WebApi::Patch WebApi::PatchIn(const std::string& files) {
    // Starts at the version that the game has built in, so that without newer tables the version
    // check names nothing to load.
    Patch           patch{ClientVersion::ResRealVersion, {}};
    std::error_code ignored;
    // If there is no patch folder, the error is swallowed and the loop has nothing to go through,
    // which means no patch.
    for (const auto& folder : std::filesystem::directory_iterator(files + "/patch", ignored)) {
        int version = 0;
        // ReadValue has to come first, since it fills the version that the second half compares. A
        // folder with the built-in version or an older one is skipped like one whose name is no
        // number.
        if (!ReadValue(folder.path().filename().string(), version) || version <= ClientVersion::ResRealVersion) {
            LogWarning(folder.path().string(), " is not offered: newer tables lie in a folder that is called by a number above ",
                       ClientVersion::ResRealVersion);
            continue;
        }
        for (const auto& file : std::filesystem::directory_iterator(folder, ignored)) {
            const std::string name = file.path().filename();
            if (!name.starts_with("New_Ref") || !name.ends_with(".xts")) {
                LogWarning(file.path().string(), " is not offered: games take tables as the build makes them, New_RefBall.xts");
                continue;
            }
            // Raised only here, after a table was found, so that an empty folder does not announce
            // a version with nothing in it.
            patch.version = std::max(patch.version, version);
            // A directory lists its folders in no certain order, hence the maximum; a new name
            // starts at 0. If folders 1 and 2 above the built-in version both have one table and
            // only the first has another, the patch gets the second version, the shared table from
            // there and the other one from the first folder.
            int& newest   = patch.tables[name];
            newest        = std::max(newest, version);
        }
    }
    return patch;
}

Json WebApi::VersionCheck(const Json& request, const Place& place) {
    // Checked before anything else is told: a client that is too old gets neither the login
    // address nor the tables.
    if (request[Key::ClientVersion].To<int>() < ClientVersion::webServerVersion)
        return Refusal(static_cast<int>(eVersionCheckErrorCode::Failed_LowClientVersion));
    Json reply = Success()
                     .Set(Key::LoginServerURL, place.webAddress)
                     .Set(Key::ResourceVersion, patch.version)
                     .Set(Key::ServerType, static_cast<int>(eServerType::eServerType_Real));
    Json addresses;
    // The path repeats the folder in which PatchIn found the table, so the web server must serve
    // the files under the same names. The address ends with a slash already.
    for (const auto& [name, version] : patch.tables)
        addresses.Add(place.webAddress + "patch/" + std::to_string(version) + "/" + name);
    // Without tables the field is left out altogether, rather than sent as null or as an empty
    // list.
    if (!patch.tables.empty()) reply.Set(Key::ArrResourceFileURL, std::move(addresses));
    return reply;
}

Json WebApi::CheckUserType(const Json& request) {
    const auto found = accounts.ByUid(request[Key::UID].Text());
    if (!found) return Refusal(Code::Failed_Unknown);  // "new" would make the client register again and lose its account
    return Success().Set(Key::UserType, static_cast<int>(*found ? eUserType::Existing : eUserType::New));
}

Json WebApi::Registration() {
    const auto uid = accounts.Register();
    return uid ? Success().Set(Key::UID, *uid) : Refusal(Code::Failed_Unknown);
}

/// How far the player's clock is ahead of UTC, in hours.
static int ZoneOf(const std::string& localTime) {
    const auto local = DateTime::FromText(localTime);
    // Rounding swallows the time that the request was under way and small errors of the clock:
    // 14:00 there against 12:01 UTC is 1.98 hours, which gives 2. Time zones reach from 12 hours
    // behind to 14 ahead, so a difference above 14 means a wrong clock and counts as 0, like a
    // text that cannot be read.
    const auto hours = local ? std::lround((*local - WallClock::UtcNow()).TotalHours()) : 0;
    return std::abs(hours) <= 14 ? static_cast<int>(hours) : 0;
}

/// All matches have the same pins, but lighter ones where a hundred stand.
static void AddPhysics(Json& reply) {
    // Numbers travel whole, so callers multiply fractions by 1000 first: a friction of 0.25 is
    // sent as 250. The combine modes are enum values and go as they are.
    const auto       add = [&reply](int number, float value) { reply.Set("g" + std::to_string(number), std::lround(value)); };
    const PhysicsSet set;
    // Each kind of match takes eleven keys in a row from its first: five for the ball, five for
    // the pin, then the pin's mass. The order of these calls alone decides which key gets which
    // value, so moving or inserting one shifts everything after it.
    for (const int first : {Key::UsualPhysics, Key::HundredPhysics, Key::TrickShotPhysics, Key::JackpotPhysics}) {
        int key = first;
        for (const PhysicsMaterial& material : {set.ball, set.pin}) {
            add(key++, material.dynamicFriction * 1000);
            add(key++, material.staticFriction * 1000);
            add(key++, material.bounciness * 1000);
            add(key++, static_cast<float>(material.frictionCombine));
            add(key++, static_cast<float>(material.bounceCombine));
        }
        add(key, (first == Key::JackpotPhysics || first == Key::HundredPhysics ? LightPinMass : set.pinMass) * 1000);
    }
    reply.Set(Key::ChallengePinBounciness, std::lround(set.pin.bounciness * 1000));
}

/// Products that are on sale for a time change on Mondays, those of the day at midnight.
static void AddSales(Json& reply) {
    constexpr int64_t      Day  = CommonDefine::DaytoSec;
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    for (const std::string& id : shop.GetStoreProductIds()) {
        const auto product = shop.GetCashShopInfoFromProductID(id);
        // Only products with a limited time are listed; the others need no countdown.
        if (product->shopSalesPolicy != CommonDefine::ShopSalesPolicy::LimitTime) continue;
        const bool isDaily = product->productType == CommonDefine::ProductType::DailyNonPUItem;
        // For the daily ones the rest of the UTC day: at 06:00 a day of 86,400 seconds has 64,800
        // left. Exactly at midnight it is a full day, never 0.
        Json       sale;
        sale.Set("ProductID", product->id)
            .Set(Key::RemainTime, isDaily ? Day - Now() % Day : TimeUtility::MondayAfter(Now()) - Now());
        // The list is taken out as a copy, lengthened and put back in each round. If no product
        // has a limited time, the field does not appear at all.
        Json list = reply["arrscheduledprodcutinfo"];
        list.Add(std::move(sale));
        reply.Set("arrscheduledprodcutinfo", std::move(list));
    }
}

/// Where most people speak the language; nobody asks where a player is.
static std::string CountryOf(const std::string& language) {
    // The keys are the beginnings of English names of languages, not ISO codes: "Es" is Estonian
    // and gives "ee", while Spanish is "Sp" and gives "es". Whatever is missing here, English
    // included, falls back to "us".
    static const std::map<std::string, const char*> countries = {
        {"Ar", "sa"}, {"Bu", "bg"}, {"Ch", "cn"}, {"Cz", "cz"}, {"Da", "dk"}, {"Du", "nl"}, {"Es", "ee"}, {"Fi", "fi"},
        {"Fr", "fr"}, {"Ge", "de"}, {"Gr", "gr"}, {"He", "il"}, {"Hu", "hu"}, {"Ic", "is"}, {"In", "id"}, {"It", "it"},
        {"Ja", "jp"}, {"Ko", "kr"}, {"La", "lv"}, {"Li", "lt"}, {"No", "no"}, {"Po", "pt"}, {"Ro", "ro"}, {"Ru", "ru"},
        {"Se", "rs"}, {"Sp", "es"}, {"Sw", "se"}, {"Th", "th"}, {"Tu", "tr"}, {"Uk", "ua"}, {"Vi", "vn"}};
    const auto found = countries.find(language);
    return found == countries.end() ? "us" : found->second;
}

/// Which policy this installation asks its players about: 1 Europe's, 2 California's, 3 another one, 0 none. Whoever refuses
/// loses nothing by it, and may change his mind in the settings. Nobody is asked twice unless the settings say so.
static void AddPrivacy(Json& reply) {
    const int type = engine::Settings::Number("PrivacyPolicyType");
    // Without a policy none of the fields is sent, not even as false.
    if (type == 0) return;
    reply.Set(Key::PolicyType, type);
    // These two go with every policy; the flags after them only with the first or the second, so a
    // third one is known by its type alone.
    reply.Set(Key::VideosAfterNo, 1).Set(Key::AsksForConsent, true);
    if (type == 1) reply.Set(Key::IsGDPROn, true);
    if (type == 2) reply.Set(Key::IsCCPA, true);
    for (const auto& [key, setting] : {std::pair(Key::AskEveryVideos, "ConsentEveryVideos"),
                                       {Key::AskEverySessions, "ConsentEverySessions"},
                                       {Key::AskMostSessions, "ConsentMostSessions"}})
        reply.Set(key, engine::Settings::Number(setting));
}

/// What wears a badge in the lobby: modes that the player does not know yet, friends while somebody wants to be one, and the shop
/// if it has something to tell.
static void AddBadges(Json& reply, const Values& his, bool isAsked) {
    constexpr int New = 1, Sale = 2;
    using CommonDefine::BadgeType, CommonDefine::ProductType;
    const ShopInfoManager& shop     = *ShopInfoManager::Instance();
    const auto&            balls    = shop.GetBallProductInfos();
    const auto&            packages = shop.GetCashShopInfos(ProductType::Special);
    // Looks through all balls of the shop, whichever the player may own already.
    const auto             has      = [&](BadgeType badge) {
        return std::ranges::any_of(balls, [=](const auto& one) { return one->Badge == badge; });
    };
    const auto untilPlayed = [&](eGameMode mode) { return his.Get(Value::Played, static_cast<int>(mode)) ? 0 : New; };
    // A sale outranks something new if the balls have both, for an entry can show just one badge.
    const int  mark        = has(BadgeType::Sale) ? Sale : has(BadgeType::New) ? New : 0;
    const bool isCheaper =
        std::ranges::any_of(packages, [](const auto& one) { return one->isDisplay && one->salePercentage > 0; });
    Json badges;
    // Each entry is sent, also with 0 for no badge. The best scores have no mode of their own and
    // follow the weekly challenge. Only the first pair names its type; the braces after it are
    // converted to that.
    for (const auto& [entry, badge] : {std::pair(EMAIN_MENU_ID::WeeklyChallenge, untilPlayed(eGameMode::WeeklyChallenge)),
                                       {EMAIN_MENU_ID::WeeklyChallengeBestScore, untilPlayed(eGameMode::WeeklyChallenge)},
                                       {EMAIN_MENU_ID::Tournament, untilPlayed(eGameMode::Tournament)},
                                       {EMAIN_MENU_ID::QuickFire, untilPlayed(eGameMode::QuickFire)},
                                       {EMAIN_MENU_ID::FriendBattle, isAsked ? New : 0},
                                       {EMAIN_MENU_ID::MainShop, mark},
                                       {EMAIN_MENU_ID::SpecialShop, isCheaper ? Sale : 0},
                                       {EMAIN_MENU_ID::EquipShop, mark}})
        badges.Add(Json().Set(Key::BadgeEntry, static_cast<int>(entry)).Set(Key::BadgeKind, badge));
    reply.Set("ArrMainMenuBadge", std::move(badges));
}

/// For something at the store, once at least.
static bool HasPaid(const Values& his) {
    return std::ranges::any_of(his.Of(Value::Purchase), [](const auto& product) { return product.second > 0; });
}

/// Whoever has another version than the newest can go on playing, and is told of it. The v before it may be missing.
static bool MayUpdate(const Json& request) {
    // The bool serves as the position, 1 if there is a v and else 0, so "v1.2" and "1.2" are the
    // same.
    const auto        number = [](const std::string& version) { return version.substr(version.starts_with('v')); };
    const std::string newest = engine::Settings::Text("NewestVersion");
    // Compared for difference, not for order, so a client that is ahead of the setting is told as
    // well. Leaving the setting empty turns the hint off for everybody.
    return !newest.empty() && number(request[Key::ClientBundleVersion].Text()) != number(newest);
}

/// Why he is kept out, as players' games have words for it: for any other number than 1 to 3 that the rules were broken.
static int ReasonOf(int ban) { return ban <= 3 ? ban : 0; }

Json WebApi::Login(const Json& request, const Place& place) {
    const auto found = accounts.ByUid(request[Key::UID].Text());
    if (!found) return Refusal(Code::Failed_Unknown);
    if (!*found) return Refusal(Code::Failed_NotExistsUser);
    const Account& account = **found;
    // Stands before the token is made, so that a banned player gets none. He learns his PID and
    // the reason instead.
    if (account.ban) return Refusal(Code::Failed_HavePenalty).Set(Key::BanType, ReasonOf(account.ban)).Set(Key::PID, account.pid);
    const auto token = accounts.MakeToken(account.uid);
    const auto his   = Values::Read(accounts.database, account.pid);
    // Only the first sign-in without a country sets one; later changes of the language do not
    // touch it. Its result is not looked at, as a missing country is no ground to keep somebody
    // out.
    if (account.country.empty()) accounts.SetCountry(account.uid, CountryOf(request[Key::LanguageCode].Text()));
    if (!token || !his) return Refusal(Code::Failed_Unknown);

    // Whoever has bought something once sees no ads from then on. LifeTime is the age of the
    // account in seconds.
    Json reply = Success()
                     .Set(Key::Token, *token)
                     .Set(Key::PID, account.pid)
                     .Set(Key::FacebookUID, account.social)
                     .Set(Key::IsADFree, HasPaid(*his))
                     .Set(Key::LifeTime, Now() - account.registered)
                     .Set(Key::ServerIP, place.gameHost)
                     .Set(Key::ServerPort, place.gamePort)
                     .Set(Key::GMT, ZoneOf(request[Key::LocalTime].Text()))
                     .Set(Key::IsViewOfferForSuperSonic, true)
                     .Set(Key::IsViewOfferForFyber, true)
                     .Set(Key::IsSelectiveUpdate, MayUpdate(request))
                     .Set(Key::IsMonthlyLimitPayment, his->Get(Value::NoChance) != 0);
    if (!account.apple.empty()) reply.Set(Key::IsAppleUser, true);
    reply.Set(Key::PushReg, place.webAddress + "pushReg.aspx");
    // The values go by position: in each group the second key gets 5 and the others 3. A group
    // must not have more than four keys, or the index runs past the array.
    for (const auto& keys : Key::FilmPacing)
        for (size_t i = 0; i < std::size(keys); ++i) reply.Set(keys[i], std::array{3, 5, 3, 3}[i]);
    // The reward center has all its pages, and ten steps of growing rewards.
    reply.Set(Key::RewardListOn, true)
        .Set(Key::RewardDiamondOn, true)
        .Set(Key::RewardStepCount, 10)
        .Set(Key::RewardStepsOn, true);
    // Kept in a variable, so that its members live as long as the loop. They are merged into the
    // top level of the reply: a key of the same name replaces one set above, and the parts added
    // below could replace it in turn.
    const Json brought = greeting(account.pid);
    for (const auto& [key, value] : brought.Members()) reply.Set(key, value);
    AddSales(reply);
    AddPrivacy(reply);
    AddBadges(reply, *his, isAsked(account.pid));
    AddPhysics(reply);
    return reply;
}

/// Links the account to a person of another network, or names the account that the person has already. An id alone proves
/// nothing: the device must be signed in there.
Json WebApi::Join(const Json& request, Accounts::Network network, const std::string& person) {
    // The network decides three things below: which codes are used for refusing, which id of the
    // account is compared and which one is linked.
    const bool isSocial = network == Accounts::Network::Social;
    const auto self     = accounts.ByUid(request[Key::UID].Text());
    const auto owner    = accounts.ByPerson(network, person);
    const auto isProven = accounts.IsSignedIn(request[Key::UID].Text(), network, person);
    // One check for all lookups: if a single one could not be made, nothing is decided on half the
    // facts. An empty id is refused here, too, or it could match accounts that have no such
    // person.
    if (!self || !owner || !isProven || person.empty()) return Refusal(Code::Failed_Unknown);
    if (!*self) return Refusal(Code::Failed_NotExistsUser);

    const auto about = [](Json reply, const Account& account) {
        return reply.Set(Key::ActorLevel, account.level).Set(Key::Chip, account.chips);
    };
    if (*owner) {
        // With proof the client is handed the UID of the account that the person has and goes on
        // with that one. No proof is needed if it is the same account, for then the client learns
        // nothing new.
        if (*isProven || (*owner)->uid == (*self)->uid) return about(Success(), **owner).Set(Key::UID, (*owner)->uid);
        // The level and chips belong to the other account here, but its UID is left out, since
        // Login finds an account by that.
        return about(
            Refusal(isSocial ? Code::Failed_AlreadyOtherAccountFacebookIDUse : Code::Failed_AlreadyOtherAccountAppleIDUse),
            **owner);
    }
    if (!*isProven) return Refusal(Code::Failed_Unknown);
    // Nobody has this person, as was settled above, so an id that stands here already must be
    // another one. It is not replaced.
    if (!(isSocial ? (*self)->social : (*self)->apple).empty())
        return Refusal(isSocial ? Code::Failed_AlreadyOtherFacebookIDUse : Code::Failed_AlreadyOtherAppleIDUse);
    // The name is set only after the link has worked, so a refused request leaves the account as
    // it was.
    if (!accounts.Link((*self)->uid, network, person)) return Refusal(Code::Failed_Unknown);
    if (!request[Key::NickName].Text().empty()) accounts.SetName((*self)->uid, request[Key::NickName].Text());
    return about(Success(), **self).Set(Key::UID, (*self)->uid);
}

Json WebApi::Withdraw(const Json& request) {
    const auto found = accounts.ByUid(request[Key::UID].Text());
    if (!found) return Refusal(Code::Failed_Unknown);
    if (!*found) return Success();  // he asks again: the first answer was lost, and he must not hear that nothing was deleted
    // UID and PID must belong together before anything is deleted. Login gives the client its PID,
    // so one that has signed in knows both.
    if ((*found)->pid != request[Key::PID].To<int>()) return Refusal(Code::Failed_NotExistsUser);
    return withdraw(**found) ? Success() : Refusal(Code::Failed_Unknown);
}

}  // namespace bowling
