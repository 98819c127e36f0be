#include "server/rooms/OperatorOrders.h"

#include "data/shop/ShopInfoManager.h"
#include "server/friends/Gifts.h"
#include "server/minigames/Jackpot.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Shop.h"
#include "server/week/Challenges.h"

namespace bowling {

using GS2C   = OrventoGS2C::Proxy;
using Wishes = Counter::Wishes;

static std::string TextOf(const Wishes& wishes, const char* name) {
    const auto found = wishes.find(name);
    return found == wishes.end() ? "" : found->second;
}

/// The value of that name, however it is written.
static std::optional<Value> ValueNamed(std::string_view name) {
    for (int i = 0; IsMember(Value(i)); ++i)
        if (const std::string known = NameOf(Value(i));
            std::ranges::equal(known, name, [](char a, char b) { return std::tolower(a) == std::tolower(b); }))
            return Value(i);
    return {};
}

/// Sets what a player has, for whoever tries things out: "player" names him by his game id, all others are values:
/// "chips=15000", "ball=1003", "item=4:2".
static void Give(House& house, Accounts& accounts, const Wishes& wishes) {
    const auto whom   = wishes.find("player");
    const auto found  = whom == wishes.end() ? Accounts::Found(std::nullopt) : accounts.ByAlias(whom->second);
    Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
    if (!player) throw std::runtime_error("there is no such player");
    for (const auto& [name, text] : wishes) {
        if (name == "player") continue;
        const auto value = ValueNamed(name);
        if (!value) throw std::runtime_error("nobody has any " + name);
        const size_t colon   = text.find(':');
        const bool   isThing = *value == Value::Ball || *value == Value::Pin || *value == Value::Lane || *value == Value::Alley;
        const int    id      = isThing || colon != text.npos ? std::atoi(text.c_str()) : 0;
        const auto   number  = colon != text.npos ? std::atoll(text.c_str() + colon + 1) : isThing ? 1 : std::atoll(text.c_str());
        player->Set(*value, id, number);
    }
    if (player->Get(Value::Ban) && player->IsIn()) house.EndSession(house.players.HostOf(*player));
}

/// Begins an offer of the store, for so many seconds from now.
static void StartOffer(Shop& shop, const Wishes& wishes) {
    const int product = std::atoi(TextOf(wishes, "product").c_str()), seconds = std::atoi(TextOf(wishes, "seconds").c_str());
    if (!ShopInfoManager::Instance()->GetCashShopInfo(product)) throw std::runtime_error("the shop has no such product");
    shop.StartOffer(product, seconds);
}

/// One of the house's people comes for so many minutes; with none he goes.
static void CallFriend(Friends& friends, const Wishes& wishes) {
    const int          id      = std::atoi(TextOf(wishes, "person").c_str());
    const HousePerson* person  = FindHousePerson(id);
    const std::string  minutes = TextOf(wishes, "minutes");
    if (!person) throw std::runtime_error("the house has no such person");
    friends.days.Call(*person, UnixNow() + 60 * (minutes.empty() ? 30 : std::atoi(minutes.c_str())));
}

/// A present of the house, "Ball:1003" or "Chip:500".
static void GiveGift(Accounts& accounts, Gifts& gifts, const Wishes& wishes) {
    const auto        found  = accounts.ByAlias(TextOf(wishes, "player"));
    const std::string gift   = TextOf(wishes, "gift");
    const size_t      colon  = std::min(gift.find(':'), gift.size());
    const int         number = std::atoi(gift.substr(std::min(colon + 1, gift.size())).c_str());
    RewardType        type   = RewardType::Chip;
    while (IsMember(type) && NameOf(type) != gift.substr(0, colon)) type = RewardType(static_cast<int>(type) + 1);
    if (!found || !*found || !IsMember(type)) throw std::runtime_error("there is no such player, or no such gift");
    const bool isThing = type == RewardType::Ball || type == RewardType::Pin || type == RewardType::Lane ||
                         type == RewardType::Interior || type == RewardType::Item;
    gifts.Give((*found)->pid, {type, isThing ? number : 0, isThing ? 1 : number}, "GiftText_House");
}

/// What the operator has to say, to everybody who is signed in.
static void SayToAll(const Players& players, const Wishes& wishes) {
    const std::string title = TextOf(wishes, "title"), text = TextOf(wishes, "text");
    if (text.empty()) throw std::runtime_error("the notice has no text");
    for (const Player* player : players.In()) player->Tell(&GS2C::NotifySystemPopUp, title, text);
}

void OperatorOrders::ServeAt(Counter& counter) const {
    const auto serve = [&](const char* page, auto order) {
        counter.orders[page] = counter.Doing([order, at = *this](const Wishes& wishes) { order(at, wishes); });
    };
    using At = const OperatorOrders&;
    serve("give", [](At at, const Wishes& wishes) { Give(at.house, at.accounts, wishes); });
    serve("gift", [](At at, const Wishes& wishes) { GiveGift(at.accounts, at.gifts, wishes); });
    serve("notice", [](At at, const Wishes& wishes) { SayToAll(at.house.players, wishes); });
    serve("offer", [](At at, const Wishes& wishes) { StartOffer(at.shop, wishes); });
    serve("season", [](At at, const Wishes&) { at.jackpot.EndSeason(); });
    serve("visit", [](At at, const Wishes& wishes) { CallFriend(at.friends, wishes); });
    serve("week", [](At at, const Wishes&) { at.challenges.EndWeek(); });
}

}  // namespace bowling
