/*
 * Checks which items the equipment shop lists, where it opens and scrolls to, and how a set
 * disappears when its time is up. The first test asks for the rows directly and needs no panel;
 * the others open the shop and look at the slots and labels on the stage after letting some time
 * run. Where the shop opens is passed through static fields of the panels, which have to be set
 * before the call that opens it. Owned equipment, level and catalogues are singletons shared with
 * other tests.
 */
#include "shop/equipment/EquipmentSlot.h"

#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "shop/equipment/EquipmentSets.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/frame/ShopUI.h"
#include "ui/Stage.h"

#include <gmock/gmock.h>

namespace bowling {
namespace {

using Sub   = CommonDefine::EquipSubType;
using Title = CommonDefine::EquipTitleType;

constexpr int Lagoon = 1001, Galaxy = 1003, WheelBall = 1033, StoreBall = 1028, American = 1101;

class EquipmentShop : public ScreenTest {
protected:
    // The managers are filled anew for each test, and the date is fixed because offers and
    // remaining times depend on the clock.
    void SetUp() override {
        ScreenTest::SetUp();
        WallClock::Set(DateTime(2026, 12, 23));
        EquipmentInfoManager::Instance()->Load();
        ShopInfoManager::Instance()->Load();
        EffectInfoManager::Instance()->Load();
        AccountManager::Instance()->Level = 30;
        // Asked for here so that it exists, and has done its closing, before a test opens a popup
        // of its own.
        PhaseManager::Instance();  // which begins by closing all popups
    }
    // Takes back the clock and the owned equipment, which would otherwise reach into the next
    // test.
    void TearDown() override {
        WallClock::FollowMachine();
        EquipmentManager::Instance()->ClearEquipment();
        ScreenTest::TearDown();
    }
    // Asks for the rows without opening a panel, so it also covers rows for which no slot exists
    // on the screen.
    static std::vector<int> Listed(EquipmentKind kind, EquipmentLayout layout, Sub tab) {
        std::vector<int> ids;
        for (const EquipmentRow& row : RowsOf(kind, layout, tab)) ids.push_back(row.id);
        return ids;
    }
    /// The rows that one sees or nearly sees.
    static std::vector<int> Seen() {
        // Needs an open equipment shop, since it looks below that panel. It finds the slots that
        // exist at the moment, in the order of the tree.
        std::vector<int> ids;
        for (const EquipmentSlot* slot : FindObject("PanelShopEquipment")->GetAllBelow<EquipmentSlot>())
            ids.push_back(slot->Row().viewId);
        return ids;
    }
};

TEST_F(EquipmentShop, EachLayoutOffersItsOwn) {
    using testing::Contains;
    using testing::ElementsAre;
    using testing::Not;
    // Added in another order than the owned tab is to show them, so the expected order can't come
    // from the order of adding.
    for (const int ball : {Lagoon, StoreBall, Galaxy}) EquipmentManager::Instance()->AddBall(ball);
    const auto standard = Listed(Title::Ball, EquipmentLayout::New, Sub::Standard);
    EXPECT_EQ(standard.front(), Galaxy) << "new ones first";
    EXPECT_THAT(standard, Not(Contains(American)));
    const auto special = Listed(Title::Ball, EquipmentLayout::New, Sub::Special);
    EXPECT_THAT(special, Not(Contains(StoreBall)));
    EXPECT_THAT(special, Contains(WheelBall)) << "the way to the wheel";
    // The flag takes the wheel ball out of the list and is set back at once, because the account
    // is shared.
    AccountManager::Instance()->IsDeliberate = true;
    EXPECT_THAT(Listed(Title::Ball, EquipmentLayout::New, Sub::Special), Not(Contains(WheelBall)));
    AccountManager::Instance()->IsDeliberate = false;
    EXPECT_THAT(Listed(Title::Ball, EquipmentLayout::New, Sub::Owned), ElementsAre(StoreBall, Galaxy, Lagoon))
        << "by their worth, and the first ball last";

    // The same tab under the other layout: it holds the ball that was missing from the standard
    // tab above.
    const auto older = Listed(Title::Ball, EquipmentLayout::OlderShop, Sub::Standard);
    EXPECT_THAT(older, Contains(American));
    EXPECT_THAT(older, Contains(1004)) << "what the newer one sells, too";
    EXPECT_THAT(Listed(Title::Ball, EquipmentLayout::OlderShop, Sub::Special), Not(Contains(1026))) << "packages bring it";
    EXPECT_GT(Listed(Title::Pin, EquipmentLayout::OlderShop, Sub::Standard).size(), 10u) << "all tiers in one list";
}

TEST_F(EquipmentShop, OpensWhereOneIsSent) {
    constexpr int GoldPins      = 15;
    // The tab and the item to go to are read when the shop opens, so both are set first.
    PanelPinMain::_eOpenTapType = Sub::Special;
    PanelPinMain::_nViewID      = GoldPins;
    ShopUI::OpenEquipmentShop(Title::Pin, false);
    RunFor(0.5f);
    EXPECT_THAT(Seen(), testing::Contains(GoldPins));
    // A position above 0 shows that the list has been scrolled to the item and has not just opened
    // at its top.
    EXPECT_GT(FindObject("m_UIDraggablePanel")->LocalPosition().y, 0);

    // The cash shop lies on top for a while; closing it must bring back the same tab at the same
    // place.
    ShopUI::OpenCashShop();  // for want of money, and back again
    RunFor(1);
    ShopUI::Close();
    RunFor(1);
    EXPECT_THAT(Seen(), testing::Contains(GoldPins));
    EXPECT_GT(FindObject("m_UIDraggablePanel")->LocalPosition().y, 0);
    ShopUI::CloseAll();
    RunFor(0.5f);
    // Closing everything also clears the wish for a certain item, or a later opening would jump
    // there again.
    EXPECT_EQ(PanelPinMain::_nViewID, -1);
    ShopUI::OpenEquipmentShop(Title::Ball, false);
    RunFor(0.5f);
    EXPECT_EQ(Seen().front(), 3) << "the first ball of the first tab";
}

TEST_F(EquipmentShop, ASetLeavesWhenItsSaleEnds) {
    constexpr int MidnightGold      = 7;
    const auto    set               = ShopInfoManager::Instance()->GetBowlingAlleyInfo(MidnightGold);
    const auto    product           = ShopInfoManager::Instance()->GetCashShopInfo(set->CashShopID);
    // Changes the product in the shared catalogue, so the last line of the test has to put the
    // policy back.
    product->shopSalesPolicy        = CommonDefine::ShopSalesPolicy::LimitTime;
    PanelBowlingAlleyMain::_nViewID = MidnightGold;
    // With 65 seconds left and one second run, the label shows 64 seconds, 01:04. The 65 seconds
    // that run afterwards go past the end of the sale.
    ShopInfoManager::Instance()->ProductRemainTime(product->id, 65);
    ShopUI::OpenEquipmentShop(Title::BowlingAlley, false);
    RunFor(1);
    // Counts afresh at each call, since the slots change when the set leaves.
    const auto   flags = [] { return FindObject("m_FlagGrid")->GetAllBelow<PanelFlagSlot>().size(); };
    const size_t all   = flags();
    EXPECT_EQ(FindObject("m_labelSellTime")->Get<Label>()->Text(), "01:04");
    RunFor(65);
    EXPECT_EQ(flags(), all - 1);
    EXPECT_FALSE(FindObject("m_labelSellTime")) << "another set is chosen now";
    product->shopSalesPolicy = CommonDefine::ShopSalesPolicy::Always;
}

}  // namespace
}  // namespace bowling
