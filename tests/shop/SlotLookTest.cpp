/*
 * Compares what a shop slot shows with one short line of text per case. A table crosses equipment
 * kinds, layouts, item rows and accounts; each case goes through LookOf, and Read turns the
 * resulting look into words in a fixed order. The accounts are all variations of one rich account
 * and the rows variations of one ball, so a case differs from its neighbours just in what the
 * variation changed. The order in which the rows are set up matters, because later ones are copied
 * from earlier ones.
 */
#include "shop/equipment/SlotLook.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::BadgeType;
using CommonDefine::CostType;
using CommonDefine::EquipItemTier;
using Title  = CommonDefine::EquipTitleType;
using Action = SlotLook::Action;
using enum EquipmentLayout;

// Values for displayTypeB: the row marked ByWheel can read "spin", while the one marked Listed is
// still bought.
constexpr int Listed = 1, ByWheel = 2;

/// What one reads on a slot: "Buy 500 Chip, was 800 Chip, -30%, 40% there", "locked" and so on.
std::string Read(const SlotLook& look) {
    const auto  price = [](const Price& price) { return std::to_string(price.value) + " " + std::string(NameOf(price.type)); };
    std::string text  = look.action == Action::None   ? ""
                        : look.action == Action::Use  ? "use"
                        : look.action == Action::Buy  ? "buy"
                        : look.action == Action::Spin ? "spin"
                                                      : "activate";
    // The comma goes in front of later parts only, so a slot without an action does not start with
    // one.
    const auto  add   = [&](const std::string& more) { text += (text.empty() ? "" : ", ") + more; };
    if (look.isInUse) add("in use");
    if (look.isLocked) add("locked");
    if (look.price) add(price(*look.price));
    if (look.struck) add("was " + price(*look.struck));
    if (look.percent) add("-" + std::to_string(look.percent) + "%");
    // A negative count means that no progress is shown at all; zero is real progress and reads "0%
    // there".
    if (look.collected >= 0) add(std::to_string(look.collected) + "% there");
    if (look.badge != BadgeType::None) add(std::string(NameOf(look.badge)));
    if (look.isForMembers) add("for members");
    // canPay and isDirect count just for Buy and Activate. A locked or spinning slot therefore
    // never reads "too dear", whatever those two fields hold.
    const bool canBuy = look.action == Action::Buy || look.action == Action::Activate;
    if (canBuy && !look.canPay) add("too dear");
    if (canBuy && !look.isDirect) add("by its pieces");
    return text;
}

TEST(SlotLook, FollowsKindLayoutAndAccount) {
    const SlotAccount rich{.level = 10, .cash = 900, .chips = 5000, .diamonds = 40, .pieceCount = 10};
    // Changes a copy, so rich stays as it is for the accounts made after it.
    const auto        with = [&](auto change) {
        SlotAccount account = rich;
        change(account);
        return account;
    };
    const auto owner  = with([](SlotAccount& a) { a.isMine = true; });
    const auto bowler = with([](SlotAccount& a) { a.isMine = a.isInUse = true; });
    // Level 2 is below the ball's buyLevel of 5, which is what locks it.
    const auto young  = with([](SlotAccount& a) { a.level = 2; });
    // 10 chips miss the price of 800 and 3 diamonds miss the price of 5, but the 900 in cash
    // remain. That is why the dear row turns to its 50 Cash for this account instead of reading
    // "too dear".
    const auto poor   = with([](SlotAccount& a) { a.chips = 10, a.diamonds = 3; });
    // 7 of the 10 pieces give "70% there"; with all 10 the progress disappears and the activation
    // price takes over.
    const auto seven  = with([](SlotAccount& a) { a.pieces = 7; });
    const auto whole  = with([](SlotAccount& a) { a.pieces = 10; });

    const Price        chips{CostType::Chip, 800}, half{CostType::Chip, 300}, gems{CostType::Diamond, 5};
    const EquipmentRow ball{.buyLevel = 5, .badge = BadgeType::Hot, .price = chips, .direct = chips};
    // All of these start as copies of ball, so a field not set below keeps the ball's value:
    // buyLevel 5 and a price of 800 chips, for instance.
    EquipmentRow       wheel = ball, dear = ball, pins = ball, sale = ball, whatever = ball, club = ball;
    club.isForMembers  = true;
    wheel.displayTypeB = ByWheel, wheel.tier = EquipItemTier::Special, wheel.badge = BadgeType::None;
    dear.price = gems, dear.cashInstead = 50, dear.displayTypeB = Listed, dear.badge = BadgeType::Sale;
    pins.activation = half, pins.badge = BadgeType::None;
    // Taken from pins after its activation price and badge were set; done earlier, the copy would
    // still carry Hot. The same holds for whatever.
    sale = pins, sale.sale = {CostType::Cash, 7}, sale.percent = 30;
    // Activation costs as much as buying here, so pieces are no cheaper and 7 of 10 already read
    // "activate", with no struck price.
    whatever = pins, whatever.activation = chips;

    struct Case {
        EquipmentKind       kind;
        EquipmentLayout     layout;
        const EquipmentRow& row;
        const SlotAccount&  account;
        const char*         look;
    };
    for (const Case& c : std::initializer_list<Case>{
             {Title::Ball, New, ball, rich, "buy, 800 Chip, Hot"},
             {Title::Ball, New, ball, poor, "buy, 800 Chip, Hot, too dear"},
             {Title::Ball, New, ball, young, "locked, 800 Chip, Hot"},
             {Title::Pin, New, ball, young, "locked, Hot"},
             {Title::Ball, New, ball, owner, "use, Hot"},
             {Title::Ball, New, ball, bowler, "in use, Hot"},
             {Title::Ball, New, wheel, rich, "spin"},
             {Title::Lane, New, wheel, young, ""},
             {Title::Ball, OlderShop, wheel, young, "spin, locked"},
             {Title::Pin, New, dear, rich, "buy, 5 Diamond"},
             {Title::Pin, New, dear, poor, "buy, 50 Cash"},
             {Title::Ball, New, club, rich, "buy, 800 Chip, Hot"},
             {Title::Ball, OlderShop, club, rich, "buy, 800 Chip, Hot, for members"},
             {Title::Ball, OlderShop, sale, rich, "buy, 7 Cash, was 800 Chip, -30%"},
             {Title::Ball, OlderShop, sale, poor, "buy, 7 Cash, was 800 Chip, -30%, too dear"},  // by the usual price
             {Title::Pin, OlderShop, pins, young, "buy, 800 Chip, 0% there"},                    // no level is asked
             {Title::Pin, OlderShop, pins, seven, "buy, 800 Chip, 70% there"},
             {Title::Pin, OlderShop, pins, whole, "activate, 300 Chip, was 800 Chip, by its pieces"},
             {Title::Lane, OlderPopup, sale, whole, "buy, 7 Cash, was 800 Chip, -30%"},
             {Title::Lane, OlderShop, whatever, seven, "activate, 800 Chip, 70% there"},
             {Title::Pin, OlderPopup, pins, bowler, "in use"}})
        EXPECT_EQ(Read(LookOf(c.row, c.kind, c.layout, c.account)), c.look) << NameOf(c.kind.title) << " " << NameOf(c.layout);
    // The same row and account read "use, Hot" in the table above; the Owned sub type takes the
    // badge away.
    EXPECT_EQ(Read(LookOf(ball, Title::Ball, New, owner, CommonDefine::EquipSubType::Owned)), "use")
        << "no marks among one's own";
}

}  // namespace
}  // namespace bowling
