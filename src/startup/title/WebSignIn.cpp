#include "startup/title/WebSignIn.h"

#include "core/MainMenuBadgeManager.h"
#include "core/define/Lobby.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/AdManager.h"
#include "data/AttendanceManager.h"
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

namespace {

/// For matches, the weekly challenge and trick shots.
constexpr const char* PacingKeys[][4] = {
    {"g16", "g17", "g18", "g19"}, {"g37", "g38", "g39", "g40"}, {"h16", "h17", "h18", "h19"}};

bool IsWhole(const Json& reply, std::initializer_list<const char*> keys) {
    return std::ranges::all_of(keys, [&](const char* key) { return reply[key].IsWhole(); });
}
/// Flags also come as numbers.
bool IsFlag(const Json& value) { return value.IsBool() || value.IsWhole(); }
bool ToFlag(const Json& value) { return value.IsBool() ? value.To<bool>() : value.To<int64_t>() != 0; }

bool IsComplete(const Json& reply) {
    for (const auto& [a, b, c, d] : PacingKeys)
        if (!IsWhole(reply, {a, b, c, d})) return false;
    return IsWhole(reply,
                   {OVPacketKey::GMT, OVPacketKey::Token, OVPacketKey::PID, OVPacketKey::LifeTime, OVPacketKey::ServerPort}) &&
           IsFlag(reply[OVPacketKey::IsViewOfferForFyber]) && IsFlag(reply[OVPacketKey::IsViewOfferForSuperSonic]) &&
           IsFlag(reply[OVPacketKey::IsADFree]) && reply[OVPacketKey::FacebookUID].IsText() &&
           !reply[OVPacketKey::ServerIP].Text().empty();
}

/// Leaves the value as it is if the reply does not say it.
class Reader {
public:
    explicit Reader(const Json& reply) : reply(reply) {}

    template <class T>
    void operator()(const char* key, T& value) const {
        const Json& found = reply[key];
        if constexpr (std::is_same_v<T, bool>) {
            if (IsFlag(found)) value = ToFlag(found);
        } else {
            value = found.To(value);
        }
    }
    void Thousandths(const std::string& key, float& value) const {
        if (reply[key].IsNumber()) value = reply[key].To<float>() * 0.001f;
    }
    void Mode(const std::string& key, CombineMode& mode) const {
        if (const int number = reply[key].To(-1); number >= 0 && number <= 3) mode = static_cast<CombineMode>(number);
    }

    const Json& reply;
};

void ReadConsent(const Reader& read) {
    GDPRManager& rules = *GDPRManager::Instance();
    read("g99", rules.IsGDPROn);
    read("h01", rules.IsGDPRTargetedAds);
    if (const Json* version = read.reply.Find("h02")) rules.SetPrivacyPolicyPopupVersion(version->To<int>());
    read("h03", rules.ConsentTargetedVideoAdOfferWallAfterNo);
    read("h08", rules.ConsentTargetedInterstitialAfterNo);
    read("h04", rules.ConsentTargetedVideoAdOfferWallRemindInterval);
    read("h05", rules.IncentiveTargetedAdAppearanceSession);
    read("h06", rules.IncentiveTargetedAdAppearanceLimit);
    read("h07", rules.IncentiveTargetedAdAppearanceLocation);
    read("h14", rules.IsCCPA);
    if (rules.IsCCPA) read("h14", rules.IsGDPRTargetedAds);
    read("h15", rules.m_PrivacyPolicyType);
}

void ReadAdverts(const Json& reply) {
    AdManager& adverts   = *AdManager::Instance();
    AdPacing*  pacings[] = {&adverts.Option, &adverts.OptionWC, &adverts.OptionTrickShot};
    for (size_t i = 0; i < std::size(pacings); ++i) {
        const auto& [first, most, before, between] = PacingKeys[i];
        *pacings[i] = {reply[first].To<int>(), reply[most].To<int>(), reply[before].To<int>(), reply[between].To<int>()};
    }
    UnityAdsManager::Instance()->InitUnityAds();
    UnityAdsInterstial::Instance()->InitUnityAds();
}

void ReadAttendance(const Json& book) {
    AttendanceManager::Book rewards;
    for (const Json& day : book["ArrAttendanceReward"].Items()) {
        const int number                = day["g28"].To<int>();
        rewards[std::to_string(number)] = std::make_shared<AttendacneRewardInfo>(
            AttendacneRewardInfo{number, static_cast<CommonDefine::AttendanceRewardType>(day["d10"].To(-1)),
                                 static_cast<CommonDefine::InGameItem>(day["d06"].To<int>()), day["d07"].To<int>()});
    }
    AttendanceManager::Instance()->Set(std::move(rewards), book["g28"].To<int>(), book["g29"].To<int>(), book["g30"].To<int>());
}

bool HasStampToShow(const Json& reply) {
    return reply.Find("g27") && !AttendanceManager::Instance()->IsShown(reply[OVPacketKey::PID].To<int>());
}

void ReadOffers(const Json& reply) {
    for (const Json& product : reply["arrscheduledprodcutinfo"].Items())
        ShopInfoManager::Instance()->ProductRemainTime(product["ProductID"].To<int>(), product["d23"].To<double>());
    if (const Json& event = reply["g20"]; event.IsObject())
        PopupUI::Instance()->SetMainEventPopup(event["g21"].To<int>(), event["g22"].To<int>(), event["g23"].Text(),
                                               static_cast<CommonDefine::ButtonType>(event["g43"].To<int>()),
                                               ToFlag(reply["g96"]));
    std::map<EMAIN_MENU_ID, int> badges;
    for (const Json& badge : reply["ArrMainMenuBadge"].Items())
        badges[static_cast<EMAIN_MENU_ID>(badge["g24"].To<int>())] = badge["g25"].To<int>();
    if (reply.Find("ArrMainMenuBadge")) MainMenuBadgeManager::Instance()->Set(std::move(badges));
}

/// A set has eleven keys in a row.
void ReadPhysics(const Reader& read) {
    AccountStatisticsManager& statistics = *AccountStatisticsManager::Instance();
    for (auto [number, set] : {std::pair(84, &statistics.physicsJackpotking),
                               {72, &statistics.physics100},
                               {48, &statistics.physics},
                               {59, &statistics.physicsTrickShot}}) {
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
    read.Thousandths("g97", statistics.PinBounciness_Challenge);

    using Tilt = BowlingBallController;
    read.Thousandths("g70", Tilt::tileUpdateDelayNormal);
    read.Thousandths("g71", Tilt::tileUpdateDelayTrickShot);
    read.Thousandths("g83", Tilt::tileUpdateDelayPin100);
    read.Thousandths("g95", Tilt::tileUpdateDelayJackpotking);
}

}  // namespace

std::optional<GameServerAddress> ApplyWebSignIn(const Json& reply, bool isNewUser) {
    if (!IsComplete(reply)) return {};
    const Reader    read(reply);
    AccountManager& account = *AccountManager::Instance();

    ShopManager::Instance()->Login();
    read("g45", account.PurchasePrice);
    read("g15", account.GMT);
    read("g96", account.IsViewOfferForTapjoy);
    read("g42", account.IsViewOfferForFyber);
    read("g41", account.IsViewOfferForSuperSonic);
    IOSLoginManager::Instance()->ServerLogined(reply.Find(OVPacketKey::IsAppleUser));

    RewardCenterManager& center = *RewardCenterManager::Instance();
    read("h12", center.ContinuouslyRewardOn);
    read("h09", center.ContinuouslyPanelOn);
    read("h10", center.RewardDiamondOn);
    read("h11", center.RewardMaxCount);

    account.IsDeliberate = ToFlag(reply["g33"]);
    read("c19", account.SendFrameDelayTime);
    ReadConsent(read);
    ReadAdverts(reply);
    ReadOffers(reply);
    read("g26", account.IsSelectiveUpdate);
    if (const Json* book = reply.Find("g27")) ReadAttendance(*book);
    read("g47", account.IsReTurn);

    account.Login(isNewUser, reply[OVPacketKey::Token].To<int>(), reply[OVPacketKey::PID].To<int>(),
                  !reply[OVPacketKey::FacebookUID].Text().empty(), ToFlag(reply[OVPacketKey::IsADFree]),
                  WallClock::Now() - TimeSpan::FromSeconds(reply[OVPacketKey::LifeTime].To<double>()), HasStampToShow(reply),
                  reply["g46"].Text());
    ReadPhysics(read);
    AccountStatisticsManager::Instance()->Login();
    PanelBowlingRush::ObtainRushGameScore = 0;  // of the account before
    return GameServerAddress{reply[OVPacketKey::ServerIP].Text(), reply[OVPacketKey::ServerPort].To<int>()};
}

}  // namespace bowling
