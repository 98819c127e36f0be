/*
 * Takes the reply of a web sign-in apart and hands its values to the singletons for account,
 * adverts, consent, attendance, offers and physics. ApplyWebSignIn first tests the keys that a
 * sign-in cannot do without, then goes through the sections and returns the address for the next
 * connection. ApplyNewDay serves a player who is already in and takes far less from the reply.
 * Optional values mostly go through Reader, which passes over what is absent.
 */
#include "startup/title/WebSignIn.h"

#include "core/MainMenuBadgeManager.h"
#include "core/define/Lobby.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AdManager.h"
#include "data/AttendanceManager.h"
#include "data/SubscribeManager.h"
#include "data/UnityAds.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"
#include "minigames/rush/PanelBowlingRush.h"
#include "net/web/WebCommon.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/GDPRManager.h"
#include "shop/frame/ShopManager.h"
#include "simulation/throw/BowlingBallController.h"
#include "social/network/IOSLoginManager.h"
#include "ui/PopupUI.h"

namespace bowling {

namespace Key = OVPacketKey;

namespace {

bool IsWhole(const Json& reply, std::initializer_list<const char*> keys) {
    return std::ranges::all_of(keys, [&](const char* key) { return reply[key].IsWhole(); });
}
/// Flags also come as numbers.
bool IsFlag(const Json& value) { return value.IsBool() || value.IsWhole(); }
// A number other than 0 is true, so 1 and 2 both give true.
bool ToFlag(const Json& value) { return value.IsBool() ? value.To<bool>() : value.To<int64_t>() != 0; }

// Decides whether ApplyWebSignIn may begin to change things. The film pacing is tested row by row
// because ReadAdverts reads it without a fallback of its own. FacebookUID has to be a text but may
// be empty, which later means that no such account is linked; ServerIP may not be empty.
bool IsComplete(const Json& reply) {
    for (const auto& [a, b, c, d] : Key::FilmPacing)
        if (!IsWhole(reply, {a, b, c, d})) return false;
    return IsWhole(reply, {Key::GMT, Key::Token, Key::PID, Key::LifeTime, Key::ServerPort}) &&
           IsFlag(reply[Key::IsViewOfferForFyber]) && IsFlag(reply[Key::IsViewOfferForSuperSonic]) &&
           IsFlag(reply[Key::IsADFree]) && reply[Key::FacebookUID].IsText() && !reply[Key::ServerIP].Text().empty();
}

/// Leaves the value as it is if the reply does not say it.
class Reader {
public:
    explicit Reader(const Json& reply) : reply(reply) {}

    template <class T>
    void operator()(const char* key, T& value) const {
        const Json& found = reply[key];
        // Flags need their own branch because they may come as numbers. For the other types the
        // present value is also the fallback, so a missing key writes back what was there.
        if constexpr (std::is_same_v<T, bool>) {
            if (IsFlag(found)) value = ToFlag(found);
        } else {
            value = found.To(value);
        }
    }
    // The reply sends whole thousandths: 250 becomes 0.25.
    void Thousandths(const std::string& key, float& value) const {
        if (reply[key].IsNumber()) value = reply[key].To<float>() * 0.001f;
    }
    void Mode(const std::string& key, CombineMode& mode) const {
        // The fallback -1 lies outside 0 to 3, so a missing entry fails the same test as an
        // unknown mode such as 4, and the cast never sees either.
        if (const int number = reply[key].To(-1); number >= 0 && number <= 3) mode = static_cast<CombineMode>(number);
    }

    // A reference, so the reply has to outlive the Reader.
    const Json& reply;
};

void ReadConsent(const Reader& read) {
    GDPRManager& rules = *GDPRManager::Instance();
    read(Key::IsGDPROn, rules.IsGDPROn);
    read(Key::AsksForConsent, rules.IsGDPRTargetedAds);
    // Goes through a setter, so the key is looked up first; without it the setter is not called.
    if (const Json* version = read.reply.Find(Key::PolicyPage)) rules.SetPrivacyPolicyPopupVersion(version->To<int>());
    read(Key::VideosAfterNo, rules.ConsentTargetedVideoAdOfferWallAfterNo);
    read(Key::InterstitialsAfterNo, rules.ConsentTargetedInterstitialAfterNo);
    read(Key::AskEveryVideos, rules.ConsentTargetedVideoAdOfferWallRemindInterval);
    read(Key::AskEverySessions, rules.IncentiveTargetedAdAppearanceSession);
    read(Key::AskMostSessions, rules.IncentiveTargetedAdAppearanceLimit);
    read(Key::AskWhere, rules.IncentiveTargetedAdAppearanceLocation);
    read(Key::IsCCPA, rules.IsCCPA);
    // Has to follow the read of AsksForConsent: if the reply turns IsCCPA on, IsGDPRTargetedAds
    // ends up true even when AsksForConsent has just made it false.
    if (rules.IsCCPA) read(Key::IsCCPA, rules.IsGDPRTargetedAds);
    read(Key::PolicyType, rules.m_PrivacyPolicyType);
}

void ReadAdverts(const Json& reply) {
    AdManager& adverts   = *AdManager::Instance();
    // The order must match the rows of Key::FilmPacing: row 0 goes to Option, row 1 to OptionWC,
    // row 2 to OptionTrickShot.
    AdPacing*  pacings[] = {&adverts.Option, &adverts.OptionWC, &adverts.OptionTrickShot};
    for (size_t i = 0; i < std::size(pacings); ++i) {
        const auto& [first, most, before, between] = Key::FilmPacing[i];
        *pacings[i] = {reply[first].To<int>(), reply[most].To<int>(), reply[before].To<int>(), reply[between].To<int>()};
    }
    UnityAdsManager::Instance()->InitUnityAds();
    UnityAdsInterstial::Instance()->InitUnityAds();
}

void ReadAttendance(const Json& book) {
    // The book is built anew and handed over in one piece at the end, so no day of an earlier book
    // is mixed into it.
    AttendanceManager::Book rewards;
    for (const Json& day : book["ArrAttendanceReward"].Items()) {
        const int number                = day[Key::AttendanceDays].To<int>();
        // The key is the day as text, "7" for day 7. If a day comes twice, the later entry
        // replaces the earlier one.
        rewards[std::to_string(number)] = std::make_shared<AttendacneRewardInfo>(AttendacneRewardInfo{
            number, static_cast<CommonDefine::AttendanceRewardType>(day[Key::RewardType].To(-1)),
            static_cast<CommonDefine::InGameItem>(day[Key::ItemID].To<int>()), day[Key::ItemCount].To<int>()});
    }
    AttendanceManager::Instance()->Set(std::move(rewards), book[Key::AttendanceDays].To<int>(),
                                       book[Key::RemainNextAttendanceTime].To<int>(),
                                       book[Key::RemainExpireAttendanceTime].To<int>());
}

// Both callers run ReadAttendance before this, so the manager is asked with the new book in place.
// A reply without a book never has a stamp to show.
bool HasStampToShow(const Json& reply) {
    return reply.Find(Key::AttendanceBookInfo) && !AttendanceManager::Instance()->IsShown(reply[Key::PID].To<int>());
}

void ReadOffers(const Json& reply) {
    for (const Json& product : reply["arrscheduledprodcutinfo"].Items())
        ShopInfoManager::Instance()->ProductRemainTime(product["ProductID"].To<int>(), product[Key::RemainTime].To<double>());
    // Without an event object the popup keeps what it had.
    if (const Json& event = reply[Key::MainEvent]; event.IsObject())
        PopupUI::Instance()->SetMainEventPopup(
            event[Key::EventType].To<int>(), event[Key::EventID].To<int>(), event[Key::EventPicture].Text(),
            static_cast<CommonDefine::ButtonType>(event[Key::EventButton].To<int>()), ToFlag(reply[Key::IsViewOfferForTapjoy]));
    std::map<EMAIN_MENU_ID, int> badges;
    for (const Json& badge : reply["ArrMainMenuBadge"].Items())
        badges[static_cast<EMAIN_MENU_ID>(badge[Key::BadgeEntry].To<int>())] = badge[Key::BadgeKind].To<int>();
    // A list that is there but empty is still passed on, as an empty map; if the key is missing,
    // the manager is left alone.
    if (reply.Find("ArrMainMenuBadge")) MainMenuBadgeManager::Instance()->Set(std::move(badges));
}

void ReadPhysics(const Reader& read) {
    AccountStatisticsManager& statistics = *AccountStatisticsManager::Instance();
    // Each pair joins the number of the first key of a set with the place for its values. The
    // number is a copy, so counting it up leaves the constant as it is.
    for (auto [number, set] : {std::pair(Key::JackpotPhysics, &statistics.physicsJackpotking),
                               {Key::HundredPhysics, &statistics.physics100},
                               {Key::UsualPhysics, &statistics.physics},
                               {Key::TrickShotPhysics, &statistics.physicsTrickShot}}) {
        // Keys are numbered in a row, and each call uses one up even if the reply lacks it. A set
        // takes eleven: starting at 100, the ball reads g100 to g104, the pin g105 to g109 and the
        // pin mass g110. Moving or adding a read here shifts all keys behind it in the set.
        const auto next = [&number] { return "g" + std::to_string(number++); };
        for (PhysicsMaterial* material : {&set->ball, &set->pin}) {
            read.Thousandths(next(), material->dynamicFriction);
            read.Thousandths(next(), material->staticFriction);
            read.Thousandths(next(), material->bounciness);
            read.Mode(next(), material->frictionCombine);
            read.Mode(next(), material->bounceCombine);
        }
        read.Thousandths(next(), set->pinMass);
    }
    read.Thousandths(Key::ChallengePinBounciness, statistics.PinBounciness_Challenge);

    using Tilt = BowlingBallController;
    // These are static, so they hold for every ball controller and not just for one.
    read.Thousandths(Key::TiltDelay, Tilt::tileUpdateDelayNormal);
    read.Thousandths(Key::TiltDelayTrickShot, Tilt::tileUpdateDelayTrickShot);
    read.Thousandths(Key::TiltDelayHundred, Tilt::tileUpdateDelayPin100);
    read.Thousandths(Key::TiltDelayJackpot, Tilt::tileUpdateDelayJackpotking);
}

}  // namespace

std::optional<GameServerAddress> ApplyWebSignIn(const Json& reply, bool isNewUser) {
    // Must stay ahead of the first write, since nothing below can be taken back.
    if (!IsComplete(reply)) return {};
    const Reader    read(reply);
    AccountManager& account = *AccountManager::Instance();

    ShopManager::Instance()->Login();
    read(Key::TotalPayment, account.PurchasePrice);
    read(Key::GMT, account.GMT);
    read(Key::IsViewOfferForTapjoy, account.IsViewOfferForTapjoy);
    read(Key::IsViewOfferForFyber, account.IsViewOfferForFyber);
    read(Key::IsViewOfferForSuperSonic, account.IsViewOfferForSuperSonic);
    IOSLoginManager::Instance()->ServerLogined(reply.Find(Key::IsAppleUser));

    RewardCenterManager& center = *RewardCenterManager::Instance();
    read(Key::RewardStepsOn, center.ContinuouslyRewardOn);
    read(Key::RewardListOn, center.ContinuouslyPanelOn);
    read(Key::RewardDiamondOn, center.RewardDiamondOn);
    read(Key::RewardStepCount, center.RewardMaxCount);

    account.IsDeliberate = ToFlag(reply[Key::IsMonthlyLimitPayment]);
    read(Key::SendFramePathDelay, account.SendFrameDelayTime);
    ReadConsent(read);
    ReadAdverts(reply);
    ReadOffers(reply);
    read(Key::IsSelectiveUpdate, account.IsSelectiveUpdate);
    if (const Json* book = reply.Find(Key::AttendanceBookInfo)) ReadAttendance(*book);
    read(Key::IsReTurn, account.IsReTurn);

    // LifeTime is an age in seconds, turned into a point in time: 3600 at noon gives eleven
    // o'clock. HasStampToShow is asked here, after the book was read above.
    account.Login(isNewUser, reply[Key::Token].To<int>(), reply[Key::PID].To<int>(), !reply[Key::FacebookUID].Text().empty(),
                  ToFlag(reply[Key::IsADFree]), WallClock::Now() - TimeSpan::FromSeconds(reply[Key::LifeTime].To<double>()),
                  HasStampToShow(reply), reply[Key::PushReg].Text());
    ShopManager::Instance()->RecallSeenBalls();
    ReadPhysics(read);
    AccountStatisticsManager::Instance()->Login(reply[Key::WinsInARow].To<int>());
    PanelBowlingRush::ObtainRushGameScore = 0;  // of the account before
    return GameServerAddress{reply[Key::ServerIP].Text(), reply[Key::ServerPort].To<int>()};
}

bool ApplyNewDay(const Json& reply) {
    const Json*     book    = reply.Find(Key::AttendanceBookInfo);
    AccountManager& account = *AccountManager::Instance();
    // A reply for another account is dropped before anything is written.
    if (reply[Key::PID].To<int>() != account.PID) return false;
    // Stands before the comparison of days, so the token is renewed even when the function then
    // returns false.
    account.Token = reply[Key::Token].To(account.Token);  // the last one opens nothing any more
    // Compare before ReadAttendance, which hands the new day number to the manager.
    if (!book || (*book)[Key::AttendanceDays].To<int>() == AttendanceManager::Instance()->GetCurrentDays()) return false;
    ReadOffers(reply);
    ReadAttendance(*book);
    account.CanPlayAttendance = HasStampToShow(reply);
    account.DailyInviteCnt    = 0;
    SubscribeManager::Instance()->BeginDay();
    return true;
}

}  // namespace bowling
