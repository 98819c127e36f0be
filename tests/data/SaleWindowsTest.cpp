/*
 * Follows five products, each with its own rule for when its sale ends, as the clock and the
 * server's word change. The fixture sets the clock, the day of registration and a product table in
 * the cache folder, and just then loads the shop. Its destructor lets the clock follow the machine
 * again and resets the engine, so the invented date does not reach other tests.
 */
#include "core/Drav_Xts.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

// The values are also the ids of the rows in the table below, so the order of both must agree.
enum Product { Always, UntilTheServerSays, ForBeginners, UntilTheTableSays, WithoutAnEnd };

/// It is noon; the account is 23 hours old.
class Sale : public testing::Test {
protected:
    Sale() {
        Files::UseScratchFolders();
        WallClock::Set(DateTime(2026, 12, 23, 12));
        AccountManager::Instance()->RegisterTime = DateTime(2026, 12, 22, 13);
        std::string table =
            "<T><Node><ID>0</ID><OSType>0</OSType></Node><Node><ID>1</ID><OSType>0</OSType><SalesPolicy>1</SalesPolicy></Node>"
            "<Node><ID>2</ID><OSType>0</OSType><SalesPolicy>2</SalesPolicy><ActivePeriod>24</ActivePeriod></Node>"
            "<Node><ID>3</ID><OSType>0</OSType><SalesPolicy>3</SalesPolicy><EndDate>12/23/2026 14:00:00</EndDate></Node>"
            "<Node><ID>4</ID><OSType>0</OSType><SalesPolicy>3</SalesPolicy></Node></T>";
        Files::WriteAtomic(Files::CacheFolder() + "/New_RefCashShop.xts", Drav_Xts::Decrypt(table));
        shop.Load();
    }
    ~Sale() {
        WallClock::FollowMachine();
        ResetEngine();
    }
    std::vector<bool> OnSale() const {
        std::vector<bool> all;
        for (const int id : {Always, UntilTheServerSays, ForBeginners, UntilTheTableSays, WithoutAnEnd})
            all.push_back(shop.IsInProductRemainTime(id));
        return all;
    }

    ShopInfoManager& shop = *ShopInfoManager::Instance();
};

TEST_F(Sale, EveryProductHasItsOwnEnd) {
    // The last one has the same policy as the product with an end date but names no date, and so
    // counts as over.
    EXPECT_EQ(OnSale(), (std::vector{true, true, true, true, false}));
    TimeSpan left;
    // Without word from the server this product is on sale, yet there is no remaining time to
    // show.
    EXPECT_FALSE(shop.TryGetProductRemainTime(*shop.GetCashShopInfo(UntilTheServerSays), left));
    EXPECT_TRUE(shop.TryGetProductRemainTime(*shop.GetCashShopInfo(ForBeginners), left));
    // The period of 24 hours runs from registration, and 23 of them are gone.
    EXPECT_EQ(left, TimeSpan::FromHours(1));

    // The server reports nothing left for four products. That ends two of them, even the one whose
    // table date is two hours off, but neither the one without a policy nor the beginners' one.
    for (const int id : {Always, UntilTheServerSays, ForBeginners, UntilTheTableSays}) shop.ProductRemainTime(id, 0);
    EXPECT_EQ(OnSale(), (std::vector{true, false, true, false, false}));
    // It is now 25 hours since registration, so the beginners' period is over too.
    WallClock::Set(DateTime(2026, 12, 23, 14));
    EXPECT_EQ(OnSale(), (std::vector{true, false, false, false, false}));
}

}  // namespace
}  // namespace bowling
