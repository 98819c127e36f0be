/*
 * Loads the shop's tables and checks what ends up on its shelves, first with the tables as they
 * come and then with rows written by the test itself. It also checks how several marks on goods
 * are merged into the one that is shown. Tables must be put into the cache folder before the shop
 * loads, and the engine is reset after each test because the shop is a single instance.
 */
#include "core/Drav_Xts.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::BadgeType;
using CommonDefine::ProductType;

class ShopCatalogue : public testing::Test {
protected:
    ShopCatalogue() { Files::UseScratchFolders(); }
    ~ShopCatalogue() { ResetEngine(); }
    // The name is the middle of the file name: "CashShop" becomes New_RefCashShop.xts. The rows
    // get their root element here, so callers pass bare nodes.
    static void Put(const std::string& table, std::string rows) {
        rows = "<Rows>" + rows + "</Rows>";
        Files::WriteAtomic(Files::CacheFolder() + "/New_Ref" + table + ".xts", Drav_Xts::Decrypt(rows));
    }

    ShopInfoManager& shop = *ShopInfoManager::Instance();
};

TEST_F(ShopCatalogue, EveryShelfIsFullAndLeadsSomewhere) {
    shop.Load();
    for (const ProductType type : {ProductType::Cash, ProductType::Chip, ProductType::Ticket, ProductType::InGameItem,
                                   ProductType::Diamond, ProductType::Stamina}) {
        EXPECT_GE(shop.GetCashShopInfos(type).size(), 6u);
        for (const auto& product : shop.GetCashShopInfos(type)) {
            EXPECT_TRUE(shop.GetPackageItemInfo(product->packageItemID)) << product->id;
            // The way back by product id must lead to the very same entry, so no two products on
            // these shelves may share one.
            EXPECT_EQ(shop.GetCashShopInfoFromProductID(product->productId), product);
        }
    }
    const auto ball = shop.GetBallProductInfos().front();
    EXPECT_EQ(shop.GetBallProductInfo(ball->ballId), ball);
    EXPECT_GT(shop.GetIngameItemProductInfoCost(CommonDefine::InGameItem::SizeUp), 0);
    EXPECT_EQ(shop.GetIngameItemProductInfoCost(CommonDefine::InGameItem::Rewind), 5) << "as the configuration says";
    EXPECT_EQ(shop.GetStoreCostForCashID(-1), "???");
}

TEST_F(ShopCatalogue, RowsForOtherStoresAndUnknownShelvesStayOut) {
    // A row stays when its list of stores contains 0; the empty entry in "1,,0" does no harm. Row
    // 2 lists other stores, row 3 lists none, and row 4 has a product type that no shelf takes.
    Put("CashShop",
        "<Node><ID>1</ID><ProductType>1</ProductType><OSType>1,,0</OSType><RetailPrice>499</RetailPrice><ActivePeriod>1.5</ActivePeriod>"
        "<EndDate>none</EndDate><ProductDesc>a\\nb</ProductDesc></Node>"
        "<Node><ID>2</ID><ProductType>1</ProductType><OSType>1,2</OSType></Node><Node><ID>3</ID><ProductType>1</ProductType></Node>"
        "<Node><ID>4</ID><ProductType>15</ProductType><OSType>0</OSType></Node>"
        "<Node><ID>1</ID><ProductType>4</ProductType><OSType>0</OSType></Node>");
    shop.Load();
    EXPECT_EQ(shop.GetStoreProductIds().size(), 2u);
    // Two rows with id 1 are kept, and looking up the id gives the one with the chips.
    const auto first = shop.GetCashShopInfo(1);
    EXPECT_EQ(first->productType, ProductType::Chip) << "chips come before packages";
    // Prices stand in the table in hundredths, so 499 is 4.99. Periods stand there in hours and
    // are kept in seconds: 1.5 * 3600 = 5400. A date that cannot be read becomes the earliest one,
    // and a backslash followed by n becomes a line break.
    EXPECT_FLOAT_EQ(first->retailPrice, 4.99f);
    EXPECT_EQ(first->activePeriod, 5400);
    EXPECT_EQ(first->SaleEndDate, DateTime::Min());
    EXPECT_EQ(first->productDesc, "a\nb");
    for (const int id : {2, 3, 4}) EXPECT_FALSE(shop.GetCashShopInfo(id)) << id;
}

/// The marks gather for the whole run: each case has a class of its own.
struct Marks : ShopBadges {
    using ShopBadges::MergeGroupBadge, ShopBadges::MergeTierBadge;
};

TEST_F(ShopCatalogue, TheMarkThatSaysMostStays) {
    using enum CommonDefine::BadgeType;
    using CommonDefine::EquipGroupType, CommonDefine::EquipItemTier, CommonDefine::EquipTitleType;
    // Each row has the two marks in the order they arrive, then what a tier shows, then what the
    // alley shows. In a tier Sale beats New and New beats Hot, whichever comes first. The alley
    // differs in the third row, where Hot is not replaced by Sale, although Sale stands against
    // New and New against Hot; so one ranking of the marks cannot serve both.
    for (const auto& [first, second, tier, alley] : std::vector<std::array<BadgeType, 4>>{{Hot, New, New, New},
                                                                                          {New, Hot, New, New},
                                                                                          {Hot, Sale, Sale, Hot},
                                                                                          {Sale, New, Sale, Sale},
                                                                                          {None, Hot, Hot, Hot}}) {
        Marks marks;
        for (const BadgeType badge : {first, second}) {
            marks.MergeTierBadge(EquipTitleType::Ball, EquipItemTier::Premium, 1, badge);
            // The 0 keeps a mark from the title but not from the tier: the Special balls still
            // show theirs below, while the pins, merged with 0 alone, leave their title without
            // one.
            marks.MergeTierBadge(EquipTitleType::Ball, EquipItemTier::Special, 0, badge);
            marks.MergeTierBadge(EquipTitleType::Pin, EquipItemTier::Premium, 0, badge);
            marks.MergeGroupBadge(EquipGroupType::BowlingAlley, badge);
        }
        for (const EquipItemTier listed : {EquipItemTier::Premium, EquipItemTier::Special})
            EXPECT_EQ(marks.GetSubBadgeType(EquipTitleType::Ball, listed), tier);
        EXPECT_EQ(marks.GetTitleBadgeType(EquipTitleType::Pin), None) << "not listed";
        EXPECT_EQ(marks.GetTitleBadgeType(EquipTitleType::BowlingAlley), alley);
    }
}

}  // namespace
}  // namespace bowling
