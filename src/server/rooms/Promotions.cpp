/*
 * Picks the one event that the web sign-in shows a player. The constructor loads the week's table;
 * EventFor walks it, asks IsOfUse whether a row still has something to offer him, and keeps the
 * usable row that comes soonest, counted from today in UTC. The answer is built from that row, or
 * is an empty Json when none is left.
 */
#include "server/rooms/Promotions.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"
#include "server/rooms/Shop.h"
#include "ui/PopupUI.h"

namespace bowling {

namespace Key = OVPacketKey;

Promotions::Promotions()
    : week(ReadTable<Event>("New_RefMainEvent.xts", {{"DayOfWeek", &Event::day},
                                                     {"Type", &Event::type},
                                                     {"ID", &Event::id},
                                                     {"ButtonType", &Event::button},
                                                     {"Picture", &Event::picture}})) {}

Json Promotions::EventFor(const Player& player) const {
    constexpr int DaysAWeek = 7, FirstDay = 2;  // of an account: before, there is enough to learn
    const int     today = engine::WallClock::UtcNow().DayOfWeek();
    // Days until the event's weekday comes round. Adding a week before the remainder keeps it from
    // going negative: on day 4, an event of day 1 gives (1 - 4 + 7) % 7 = 4.
    const auto    wait  = [=](const Event& event) { return (event.day - today + DaysAWeek) % DaysAWeek; };
    const Event*  next  = nullptr;
    if (UnixNow() - player.GetAccount().registered < FirstDay * CommonDefine::DaytoSec) return {};
    // The comparison is strict, so of two usable events on the same day the one earlier in the
    // table wins.
    for (const auto& event : week)
        if (IsOfUse(*event, player, wait(*event) == 0) && (!next || wait(*event) < wait(*next))) next = event.get();
    if (!next) return {};
    return Json()
        .Set(Key::EventType, next->type)
        .Set(Key::EventID, next->id)
        .Set(Key::EventPicture, next->picture)
        .Set(Key::EventButton, next->button);
}

bool Promotions::IsOfUse(const Event& event, const Player& player, bool isToday) {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    switch (EPOPUP_TYPE(event.type)) {
        case EPOPUP_TYPE::BallShop:
        case EPOPUP_TYPE::PinShop:
        case EPOPUP_TYPE::LaneShop: return !player.Owns(event.id);
        case EPOPUP_TYPE::NewCashShop:
        case EPOPUP_TYPE::NonPuShop: {
            const auto product = shop.GetCashShopInfo(event.id);
            const auto isHis   = [&](const auto& item) { return player.Get(Value::Ball, item->itemId) != 0; };
            // A one-time product that he has bought is out, and so is a package with a ball that
            // he has.
            return product && product->isDisplay && (product->isRepurchase || !player.Get(Value::Purchase, event.id)) &&
                   !std::ranges::any_of(shop.GetPackageItemInfos(product->packageItemID), isHis);
        }
        case EPOPUP_TYPE::EventCashShop: {
            const auto product = shop.GetCashShopInfo(event.id);
            return isToday && product && product->isDisplay;  // an offer that runs
        }
        case EPOPUP_TYPE::GroupEquipShop: {
            const auto group = shop.GetEquipGroupInfo(event.id);
            if (!group) return false;
            const auto& things = shop.GetPackageItemInfos(group->PackageItemID);
            const auto  isHis  = [&](const auto& item) { return player.Owns(item->itemId); };
            const auto  isOpen = [&](const auto& item) {
                return isHis(item) || Shop::LevelFor(*item) <= player.Get(Value::Level);
            };
            // One unowned thing above his level rules out the set, as Shop::OnBuyGroup would
            // refuse it whole. An empty set fails the second test.
            return std::ranges::all_of(things, isOpen) && !std::ranges::all_of(things, isHis);
        }
        case EPOPUP_TYPE::VIPShop: return player.Get(Value::MemberUntil) <= UnixNow();
        default: return true;
    }
}

}  // namespace bowling
