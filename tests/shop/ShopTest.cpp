#include "core/define/Shop.h"
#include "shop/frame/ShopUI.h"

#include "core/Drav_Xts.h"
#include "data/AccountManager.h"
#include "data/AccountStatisticsManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/services/Store.h"
#include "engine/time/WallClock.h"
#include "shop/currency/PanelShopCategory.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/HotDealManager.h"
#include "ui/PrefabManager.h"
#include "ui/Stage.h"

namespace bowling {
namespace {

using CommonDefine::ProductType;

/// A store that answers when it is told to.
class SlowStore final : public Store {
public:
    void        SetProducts(std::vector<std::string>) override {}
    // Only remembers the purchase; it stays open until the test calls Answer, which reports
    // success for code 0 and failure for other codes.
    void        Buy(const Purchase& purchase) override { current = purchase; }
    void        Restore() override {}
    std::string PriceOf(const std::string&) const override { return ""; }
    void        Answer(int code) { OnCompleted(code == 0, "", code); }
};

class Shop : public ScreenTest {
protected:
    // The clock is fixed before offers are made relative to it, and the slow store is in place
    // before anything can be bought.
    void SetUp() override {
        ScreenTest::SetUp();
        WallClock::Set(DateTime(2026, 12, 23, 12));
        catalogue.Load();
        UseService<Store>(std::make_unique<SlowStore>());
    }
    void TearDown() override {
        WallClock::FollowMachine();
        ScreenTest::TearDown();
    }
    // The cast relies on SetUp having installed the slow store.
    static SlowStore& TheStore() { return static_cast<SlowStore&>(Service<Store>()); }

    /// The first product of that kind.
    int                       ProductOf(ProductType type) const { return catalogue.GetCashShopInfos(type).front()->id; }
    // Both limits are seconds from now: -5 to 100 is running, 30 to 60 is still to come, and -9 to
    // -5 is over.
    static CCashShopEventInfo Offer(int product, int from, int to) {
        const DateTime now = WallClock::Now();
        return {product, now + TimeSpan::FromSeconds(from), now + TimeSpan::FromSeconds(to)};
    }
    // Lets half a second pass so that a change of page is finished, then names the active page.
    // The result is empty if none of the four is active.
    static std::string TopPage() {
        PrefabManager& screens = *PrefabManager::Instance();
        RunFor(0.5f);
        for (const auto& [name, page] : std::map<std::string, Ref<PanelShopCategory>>{{"Cash", screens.panelShopCash()},
                                                                                      {"Chip", screens.panelShopChip()},
                                                                                      {"Diamond", screens.panelShopDiamond()},
                                                                                      {"Stamina", screens.panelShopStamina()}})
            if (page->IsActive()) return name;
        return "";
    }

    ShopInfoManager& catalogue = *ShopInfoManager::Instance();
    ShopManager&     manager   = *ShopManager::Instance();
};

TEST_F(Shop, TheWayBackPassesEachPageOnce) {
    // While an offer runs, pages need no word from the server.
    ShopUI::Instance()->SetCashShopEventInfoz({Offer(ProductOf(ProductType::Chip), -5, 100)});
    ShopUI::OpenShop(ShopState::Cash);
    ShopUI::OpenShop(ShopState::Chip);
    // Opening Cash again moves it to the top and leaves no second entry below: the way back is now
    // Cash, then Chip.
    ShopUI::OpenShop(ShopState::Cash);
    EXPECT_EQ(TopPage(), "Cash");
    ShopUI::Close();
    EXPECT_EQ(TopPage(), "Chip");
    // A change of tab replaces Chip and does not add to the way back, so closing Diamond leaves
    // the shop.
    ShopUI::ChangeTo(ShopState::Diamond);
    EXPECT_EQ(TopPage(), "Diamond");
    ShopUI::Close();
    EXPECT_EQ(TopPage(), "") << "the tab before it is not gone back to";
    EXPECT_FALSE(ShopUI::IsOpenShop());
    EXPECT_FALSE(ShopUI::IsOpenedShop());

    ShopUI::OpenShop(ShopState::Stamina);
    ShopUI::CloseAll();
    EXPECT_EQ(TopPage(), "");
    // After CloseAll the way back is empty, so a single press must leave the shop from here.
    ShopUI::OpenChipShop();
    EXPECT_EQ(TopPage(), "Chip");
    PressBack();
    EXPECT_FALSE(ShopUI::IsOpenShop()) << "one step, though the button was bound twice";
}

TEST_F(Shop, OneOfferIsAdvertisedAfterTheOther) {
    ShopUI&   shop = *ShopUI::Instance();
    const int chip = ProductOf(ProductType::Chip), item = ProductOf(ProductType::InGameItem),
              gem = ProductOf(ProductType::Diamond);
    // Of these seven, three are to be advertised: chip, item and gem. The others have an unknown
    // product, a kind without advertising, a start still to come and an end already past.
    shop.SetCashShopEventInfoz({Offer(chip, -5, 100), Offer(item, -5, 50), Offer(gem, -5, 70), Offer(99999, -5, 100),
                                Offer(ProductOf(ProductType::Etc), -5, 100), Offer(ProductOf(ProductType::Cash), 30, 60),
                                Offer(ProductOf(ProductType::Ticket), -9, -5)});
    EXPECT_TRUE(shop.bIsEvent());
    // The highest product number is taken as the newest.
    EXPECT_EQ(shop.CurProductID(), std::max({chip, item, gem})) << "the newest first";
    shop.NextEventType();
    // Steps on until each of the three kinds has come up, which leaves the round at Chip, followed
    // by InGameItem. Max means that there is nothing to advertise, so the assertion also ends the
    // loop if the round is empty.
    for (const ProductType type : {ProductType::InGameItem, ProductType::Diamond, ProductType::Chip})
        while (shop.CurEventType() != type) ASSERT_NE(shop.NextEventType(), ProductType::Max);
    EXPECT_EQ(shop.NextEventType(), ProductType::InGameItem) << "by their numbers, round and round";
    // The Cash offer starts in 30 seconds and is the next to begin.
    EXPECT_EQ(shop.NextShopEventTime(), WallClock::Now() + TimeSpan::FromSeconds(30));
    EXPECT_FALSE(shop.IsCashShopEventType(ProductType::Ticket)) << "over";
    // The unknown product and the one without advertising are still in the list, yet no event is
    // left once these three are gone.
    for (const int product : {chip, item, gem}) shop.DeleteEvent(product);
    EXPECT_EQ(shop.CurEventType(), ProductType::Max);
    EXPECT_FALSE(shop.bIsEvent());
}

TEST_F(Shop, WhatIsOnOfferTomorrowIsNotOnOfferNow) {
    const auto& chips = catalogue.GetCashShopInfos(ProductType::Chip);
    ShopUI&     shop  = *ShopUI::Instance();
    // The first product has an offer that runs and one that starts in an hour, the second only the
    // later one. A future offer must neither hide the running one nor count as one itself.
    shop.SetCashShopEventInfoz({Offer(chips[0]->id, -5, 100), Offer(chips[0]->id, 3600, 7200), Offer(chips[1]->id, 3600, 7200)});
    EXPECT_TRUE(shop.IsOnOffer(*chips[0]));
    EXPECT_FALSE(shop.IsOnOffer(*chips[1])) << "its page would promise what nobody pays";
}

// Notes each result as a sign and the product number, so the text shows how often and in which
// order it was told.
struct Buyer : Component {
    std::string told;
    void        OnCompleted(bool isSuccess, std::shared_ptr<CashShopInfo> product, bool) {
               told += (isSuccess ? "+" : "-") + std::to_string(product->id) + " ";
    }
};
COMPONENT(Buyer, Component)

TEST_F(Shop, APurchaseEndsInOneOfManyWays) {
    const int chips = ProductOf(ProductType::Chip);
    Buyer*    below = Object::Create("below")->Add<Buyer>();
    Buyer*    above = Object::Create("above")->Add<Buyer>();
    // Two listeners lie on top of each other, and the one opened last hears of purchases until it
    // is closed.
    manager.OpenShop(below, Bind<&Buyer::OnCompleted>(below));
    manager.OpenShop(above, Bind<&Buyer::OnCompleted>(above));

    manager.Purchase(chips);
    EXPECT_TRUE(manager.IsProcessing());
    TheStore().Answer(0);
    EXPECT_FALSE(manager.IsProcessing());
    EXPECT_EQ(manager.GetPurchaseCount(chips), 1);
    EXPECT_FALSE(manager.IsSoldOut(chips)) << "may be bought again";
    // From here the lower listener is on top again. The first purchase was told to the upper one
    // as a success, the second goes to the lower one as a failure, and neither hears of both.
    manager.CloseShop(above);
    manager.Purchase(chips);
    TheStore().Answer(Store::Cancelled);
    EXPECT_EQ(above->told, "+" + std::to_string(chips) + " ");
    EXPECT_EQ(below->told, "-" + std::to_string(chips) + " ") << "hears again when the popup above has gone";
    // A cancelled purchase does not count, so the number stays at 1.
    EXPECT_EQ(manager.GetPurchaseCount(chips), 1);

    // What went wrong is told, unless the player has only thought better of it.
    AccountManager::Instance()->IsDeliberate = true;
    // Pairs each store code with the notice it must bring up; the empty name means that no popup
    // may appear.
    for (const auto& [code, notice] : {std::pair(Store::Cancelled, ""),
                                       {21, "objPurchaseError"},
                                       {Store::Late, "objPurchaseErrorGuide"},
                                       {2702, "objPaymentLimit"},
                                       {2706, "objRepurchaseTimeover"}}) {
        manager.Purchase(chips);
        TheStore().Answer(code);
        // The notice needs time to appear.
        RunFor(1);
        EXPECT_EQ(*notice != 0, UIPopupPanelManager::CurrentLevel() > 0) << code;
        EXPECT_TRUE(!*notice || FindObject(notice)) << code;
        // Closes the notice, since the next round compares the number of open popups with zero.
        PressBack();
    }
    AccountManager::Instance()->IsDeliberate = false;

    manager.Purchase(chips);
    // The store reports success for a product that the catalogue does not know; the purchase must
    // still be finished.
    TheStore().current.productId = "unknown";
    TheStore().Answer(0);
    EXPECT_FALSE(manager.IsProcessing()) << "or nothing could be bought any more";
    // With an unknown product nothing is begun, so no answer from the store is needed here.
    manager.Purchase(99999);
    EXPECT_FALSE(manager.IsProcessing());
}

TEST_F(Shop, BadgesCountWhatThePlayerCouldBuy) {
    AccountManager& account = *AccountManager::Instance();
    // Sets level and money, with diamonds at zero, and returns how many balls and pins could be
    // bought then.
    const auto      count   = [&](int level, int64_t chips, int64_t cash) {
        account.Level = level, account.Chip = chips, account.Cash = cash, account.Diamond = 0;
        return std::pair(manager.GetPossibleBallBuyCount(), manager.GetPossiblePinBuyCount());
    };
    // Without money a high level opens nothing.
    EXPECT_EQ(count(50, 0, 0), std::pair(0, 0));
    const auto [balls, pins] = count(1, 700, 0);
    EXPECT_TRUE(balls > 0 && pins > 0) << "the cheapest of each";
    // With the same 700 chips, one level more must let in at least one more ball.
    EXPECT_GT(count(2, 700, 0).first, balls) << "one more is open to him";
    // The account already has these values from the line before, so it makes no difference which
    // side is worked out first. The number of pins is taken over from level 1 and is expected to
    // be the same at level 2.
    EXPECT_EQ(manager.GetPossibleBuyCount(), count(2, 700, 0).first + pins);
}

TEST_F(Shop, HotDealsComeWhenTheyFit) {
    AccountManager& account = *AccountManager::Instance();
    HotDealManager& deals   = *HotDealManager::Instance();
    // Sets the chips and the lost stage that the conditions look at, and returns the number of the
    // deal that shows, or 0 for none.
    const auto      play    = [&](int location, int64_t chips, int lostStage) {
        account.Chip = chips;
        deals.SetLoseStageID(lostStage);
        return deals.Play(HotDealManager::Location(location));
    };
    const std::string first =
        "<Node><ID>1</ID><productId>1003</productId><IsDisplay>1</IsDisplay><Probability>100</Probability>"
        "<ShowLocation>1</ShowLocation><Order>5</Order>";
    // Deal 1 has order 5 and an upper bound of 500, deal 2 has order 3 and a lower bound of 12.
    // Only deal 1 is marked for being checked again.
    std::string rows =
        "<Rows>" + first +
        "<Condition1>8</Condition1><ConditionValueMax1>500</ConditionValueMax1><IsRecheck1>1</IsRecheck1><IsRecheck2>1</IsRecheck2></Node>" +
        "<Node><ID>2</ID><productId>1004</productId><IsDisplay>1</IsDisplay><Probability>100</Probability><ShowLocation>1</ShowLocation><Order>3</Order>"
        "<Condition1>16</Condition1><ConditionValueMin1>12</ConditionValueMin1></Node></Rows>";
    // The file must lie in the cache folder before Load is called, which takes the deals from
    // there.
    Files::WriteAtomic(Files::CacheFolder() + "/New_RefHotDeal.xts", Drav_Xts::Decrypt(rows));
    deals.Load();
    EXPECT_EQ(play(1, 100, -1), 0) << "he has hardly played";
    AccountStatisticsManager::Instance()->TotalPlayCount = 5;
    EXPECT_EQ(play(0, 100, -1), 0) << "elsewhere";
    // 900 chips exceed the bound of 500 of deal 1, and a lost stage of -1 does not reach the 12 of
    // deal 2.
    EXPECT_EQ(play(1, 900, -1), 0) << "rich";
    EXPECT_EQ(play(1, 100, -1), 1);
    // With 100 chips and stage 12 both deals fit, and order 5 wins over order 3. Deal 1 may show a
    // second time because it is checked again.
    EXPECT_EQ(play(1, 100, 12), 1) << "only the highest order shows";
    // Deal 1 drops out at 900 chips. Deal 2 would fit by its stage, but it already fitted in the
    // call before and is not checked again, so nothing shows.
    EXPECT_EQ(play(1, 900, 12), 0) << "suited before, and may not come again";
}

}  // namespace
}  // namespace bowling
