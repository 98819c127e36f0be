#include "server/rooms/OperatorOrders.h"

#include "core/define/Shop.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/log/Log.h"
#include "engine/objects/Fields.h"
#include "engine/text/Unicode.h"
#include "engine/text/Words.h"
#include "server/friends/Gifts.h"
#include "server/minigames/Jackpot.h"
#include "server/rooms/HousePeople.h"
#include "server/rooms/Shop.h"
#include "server/week/Challenges.h"

#include <set>

namespace bowling {

using GS2C   = OrventoGS2C::Proxy;
using Wishes = Counter::Wishes;

/// An order is for one player, and says one thing: of two the second would be passed over.
static std::string TextOf(const Wishes& wishes, const char* name) {
    if (wishes.count(name) > 1) throw std::runtime_error(std::string(name) + " stands there twice, so it takes two orders");
    const auto found = wishes.find(name);
    return found == wishes.end() ? "" : found->second;
}

/// Whoever mistypes a number hears of it: "15,000" must not leave a player with 15.
static int64_t NumberIn(const std::string& name, std::string_view text) {
    int64_t number = 0;
    if (!engine::ReadValue(text, number) || number < 0)
        throw std::runtime_error(name + " needs a whole number of 0 or more, and not \"" + std::string(text) + "\"");
    return number;
}
static int IdIn(const std::string& name, std::string_view text) {
    const int64_t id = NumberIn(name, text);
    if (!std::in_range<int>(id)) throw std::runtime_error(name + " has no number " + std::string(text));
    return static_cast<int>(id);
}
static int NumberOf(const Wishes& wishes, const char* name) { return IdIn(name, TextOf(wishes, name)); }

/// Players' games could not draw what no table knows.
static void MustExist(Value kind, int id) {
    using CommonDefine::InGameItem;
    const EquipmentInfoManager& all    = *EquipmentInfoManager::Instance();
    const auto                  ball   = all.GetBallInfo(id);
    const auto                  design = all.GetCollectEquipmentInfo(id);
    const auto                  isHere = [&] {
        switch (kind) {
            case Value::Ball: return ball && ball->id == id;
            case Value::Pin: return design && design->type == CollectEquipmentInfo::Type::Pin;
            case Value::Lane: return design && design->type == CollectEquipmentInfo::Type::Lane;
            case Value::Alley: return all.GetInteriorInfo(id) != nullptr;
            case Value::Item: return InGameItem(id) == InGameItem::SizeUp || InGameItem(id) == InGameItem::NoGutter;
            default: return true;
        }
    };
    if (!isHere()) throw std::runtime_error("there is no " + std::string(NameOf(kind)) + " " + std::to_string(id));
}

/// However they are written.
static bool IsSameWord(std::string_view one, std::string_view other) {
    return std::ranges::equal(one, other, [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); });
}

static std::optional<Value> ValueNamed(std::string_view name) {
    for (int i = 0; IsMember(Value(i)); ++i)
        if (IsSameWord(NameOf(Value(i)), name)) return Value(i);
    return {};
}

/// Sets what a player has, for whoever tries things out: "player" names him by his game id, all others are values:
/// "chips=15000", "ball=1003", "item=4:2". "ban" keeps him out, with a word on why: 1 he plays by another program, 2 a purchase
/// was refunded, 3 his name is unacceptable, any other number he has broken the rules; 0 lets him in again.
static void Give(House& house, Accounts& accounts, const Wishes& wishes) {
    const auto found  = accounts.ByAlias(TextOf(wishes, "player"));
    Player*    player = found && *found ? house.players.Find((*found)->pid) : nullptr;
    if (!player) throw std::runtime_error("there is no such player");
    if (wishes.size() == 1) throw std::runtime_error("the order does not say what the player is given");
    for (const auto& [name, text] : wishes) {
        if (name == "player") continue;
        const auto value = ValueNamed(name);
        if (!value) throw std::runtime_error("nobody has any " + name);
        const size_t colon   = text.find(':');
        const bool   isThing = *value == Value::Ball || *value == Value::Pin || *value == Value::Lane || *value == Value::Alley;
        const int    id      = isThing || colon != text.npos ? IdIn(name, text.substr(0, colon)) : 0;
        const auto   number  = colon != text.npos ? NumberIn(name, text.substr(colon + 1)) : isThing ? 1 : NumberIn(name, text);
        if (number) MustExist(*value, id);
        if (*value == Value::Level && AccountInfoManager::Instance()->GetLevelMaxExp(IdIn(name, text)) <= 1)
            throw std::runtime_error("there is no level " + text);  // at 0 he would begin anew, with nothing of what he has
        player->Set(*value, id, number);
    }
    if (player->Get(Value::Ban) && player->IsIn()) house.EndSession(house.players.HostOf(*player));
}

/// Begins an offer of the store, for so many seconds from now; with 0 it ends.
static void StartOffer(Shop& shop, const Wishes& wishes) {
    const int product = NumberOf(wishes, "product"), seconds = NumberOf(wishes, "seconds");
    if (!ShopInfoManager::Instance()->GetCashShopInfo(product)) throw std::runtime_error("the shop has no such product");
    shop.StartOffer(product, seconds);
}

/// One of the house's people comes for so many minutes; with 0 he goes.
static void CallFriend(Friends& friends, const Wishes& wishes) {
    const HousePerson* person = FindHousePerson(NumberOf(wishes, "person"));
    if (!person || !person->IsOfTown())
        throw std::runtime_error("nobody of the town has that number");  // strangers have no friends
    const int64_t minutes = wishes.contains("minutes") ? NumberOf(wishes, "minutes") : 30;
    friends.days.Call(*person, UnixNow() + 60 * minutes);
}

/// A present of the house, "Ball:1003" or "Chip:500".
static void GiveGift(Accounts& accounts, Gifts& gifts, const Wishes& wishes) {
    const auto        found = accounts.ByAlias(TextOf(wishes, "player"));
    const std::string gift  = TextOf(wishes, "gift");
    const size_t      colon = std::min(gift.find(':'), gift.size());
    const std::string kind  = gift.substr(0, colon);
    RewardType        type  = RewardType::Chip;
    while (IsMember(type) && !IsSameWord(NameOf(type), kind)) type = RewardType(static_cast<int>(type) + 1);
    if (!found || !*found) throw std::runtime_error("there is no such player");
    if (!IsMember(type)) throw std::runtime_error("nobody can be given any \"" + kind + "\"");
    const int number = IdIn(kind, gift.substr(std::min(colon + 1, gift.size())));
    if (number == 0) throw std::runtime_error("there is nothing in " + gift);
    static const std::map<RewardType, Value> things = {{RewardType::Ball, Value::Ball},
                                                       {RewardType::Pin, Value::Pin},
                                                       {RewardType::Lane, Value::Lane},
                                                       {RewardType::Interior, Value::Alley},
                                                       {RewardType::Item, Value::Item}};
    const auto                               thing  = things.find(type);
    const bool                               isOne  = thing != things.end();
    if (isOne) MustExist(thing->second, number);
    gifts.Give((*found)->pid, {type, isOne ? number : 0, isOne ? 1 : number}, "GiftText_House");
}

/// What the operator has to say, to everybody who is signed in.
static void SayToAll(const Players& players, const Wishes& wishes) {
    const std::string title = TextOf(wishes, "title"), text = TextOf(wishes, "text");
    if (engine::Trimmed(text).empty()) throw std::runtime_error("the notice has no text");
    if (!engine::IsUtf8(title + text)) throw std::runtime_error("the notice is not written in UTF-8");
    if (players.In().empty()) throw std::runtime_error("nobody is signed in who could read it");
    for (const Player* player : players.In()) player->Tell(&GS2C::NotifySystemPopUp, title, text);
}

void OperatorOrders::ServeAt(Counter& counter) const {
    // What an order does not know it must not pass over: "text=Ball & pin" is a text that ends at the &, and something else.
    const std::set<std::string> anything{""};
    const auto                  serve = [&](const std::string& page, const std::set<std::string>& names, auto order) {
        counter.orders[page] = counter.Doing([=, at = *this](const Wishes& wishes) {
            for (const auto& [name, text] : wishes)
                if (names != anything && !names.contains(name))
                    throw std::runtime_error(page + " knows no \"" + name + "\"; in a text, & is written as %26");
            order(at, wishes);
            std::string said = page;
            for (const auto& [name, text] : wishes) said += " " + name + "=" + text.substr(0, 100);
            engine::LogInfo("by order: ", said);
        });
    };
    using At = const OperatorOrders&;
    serve("give", anything, [](At at, const Wishes& wishes) { Give(at.house, at.accounts, wishes); });
    serve("gift", {"player", "gift"}, [](At at, const Wishes& wishes) { GiveGift(at.accounts, at.gifts, wishes); });
    serve("notice", {"title", "text"}, [](At at, const Wishes& wishes) { SayToAll(at.house.players, wishes); });
    serve("offer", {"product", "seconds"}, [](At at, const Wishes& wishes) { StartOffer(at.shop, wishes); });
    serve("season", {}, [](At at, const Wishes&) { at.jackpot.EndSeason(); });
    serve("visit", {"person", "minutes"}, [](At at, const Wishes& wishes) { CallFriend(at.friends, wishes); });
    serve("week", {}, [](At at, const Wishes&) { at.challenges.EndWeek(); });
}

}  // namespace bowling
