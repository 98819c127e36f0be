/*
 * Runs the table check twice: first over the tables as they are, which must show no faults, then
 * after two broken tables are written to the cache folder, whose faults must be listed.
 */
#include "core/Drav_Xts.h"
#include "engine/storage/Files.h"
#include "workshop/TableCheck.h"

#include <gmock/gmock.h>

namespace bowling {

using namespace engine;

TEST(TableCheck, FindsWhatLeadsNowhereAndNothingInTheTablesThatShip) {
    Files::UseScratchFolders();
    const TableFaults shipped = CheckTables();
    EXPECT_THAT(shipped.links, testing::IsEmpty());
    EXPECT_THAT(shipped.pictures, testing::IsEmpty());

    std::string table =
        "<Data><Node><ID>1</ID><Name>Nobody</Name><GroupType>2</GroupType><PackageItemID>9</PackageItemID>"
        "<CostType>7</CostType><Cost>50</Cost></Node></Data>";
    ASSERT_TRUE(Files::WriteAtomic(Files::CacheFolder() + "/New_RefEquipGroupShop.xts", Drav_Xts::Decrypt(table)));
    std::string offers =
        "<Data><Node><ID>1</ID><ProductType>0</ProductType><DayOfWeek>7</DayOfWeek><StartHour>0</StartHour><Hours>24</Hours>"
        "</Node></Data>";
    ASSERT_TRUE(Files::WriteAtomic(Files::CacheFolder() + "/New_RefShopOffer.xts", Drav_Xts::Decrypt(offers)));
    // Each bad value gives a line of its own. The last one comes from another table: the new
    // EquipGroupShop holds only ID 1, so a link to ID 5 leads nowhere. An extra fault would fail
    // the match as well.
    EXPECT_THAT(CheckTables().links,
                testing::UnorderedElementsAre("EquipGroupShop.txt:1: ID 1: PackageItemID 9, which PackageItem lacks",
                                              "EquipGroupShop.txt:1: ID 1: Name Nobody, which is no text",
                                              "EquipGroupShop.txt:1: ID 1: Cost 50 is no price",
                                              "ShopOffer.txt:1: ID 1: DayOfWeek 7 is more than 6",
                                              testing::HasSubstr("ID 5, which EquipGroupShop lacks")));
}

}  // namespace bowling
