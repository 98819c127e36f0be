/*
 * Checks how ReadTable turns a scrambled XML table into rows of Ball, and which of two copies it
 * takes: the one in the cache folder or the one among the built-in files. A test writes a table
 * with Put, reads it back through ReadBalls and compares the cells with the defaults declared in
 * Ball. The fixture moves both folders to scratch places first, so a copy exists only where a test
 * has put one.
 */
#include "core/Drav_Xts.h"
#include "core/ResourceManager.h"
#include "core/Table.h"
#include "core/define/Resources.h"
#include "core/define/Shop.h"
#include "engine/formats/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

// The defaults differ from the values the tables hold, so a cell that was read can be told from
// one that was left alone.
struct Ball {
    int                    id    = 7;
    std::string            name  = "none";
    float                  tilt  = 1;
    int16_t                price = 5;
    CommonDefine::CostType cost  = CommonDefine::CostType::Diamond;
    std::vector<int>       stages;
    int                    sum = 0;
};
// ID is bound twice, to a field and to a function that gets the raw text, so one cell fills both
// id and sum. Tilt is scaled while it is read: 3000 becomes 0.3.
std::vector<std::shared_ptr<Ball>> ReadBalls() {
    return ReadTable<Ball>("New_RefTestBall.xts",
                           {{"ID", &Ball::id},
                            {"Name", &Ball::name},
                            {"Tilt", &Ball::tilt, 0.0001},
                            {"Price", &Ball::price},
                            {"Cost", &Ball::cost},
                            {"Stages", &Ball::stages},
                            {"ID", [](Ball& ball, std::string_view text) { return ReadCell(text, ball.sum); }}});
}

/// The scrambled table in the cache, or among the built-in ones.
void Put(std::string table, bool isBuiltIn = false) {
    const std::string folder = isBuiltIn ? Resources::Folder() + "/" + CommonDefine::cstXTS_Path : Files::CacheFolder() + "/";
    // A failed ASSERT leaves only Put, not the test that called it.
    ASSERT_TRUE(Files::WriteAtomic(folder + "New_RefTestBall.xts", Drav_Xts::Decrypt(table)));
}

class Tables : public testing::Test {
protected:
    Tables() {
        Files::UseScratchFolders();
        Drav_Xts::Decrypt(unused);  // the settings are read before the built-in files move
        Resources::SetFolder(Files::DataFolder() + "/res");
    }
    ~Tables() { Resources::SetFolder(before); }

    // Filled before the constructor body runs, so it holds the folder from before SetFolder, which
    // the destructor puts back.
    std::string unused, before = Resources::Folder();
};

TEST_F(Tables, RowsKeepTheirDefaultsWhereATableSaysNothingOrNonsense) {
    // The ID outside a Node and the Node inside a comment make no rows. In the last row 70000 does
    // not fit the int16_t price, which stays 5, and one bad entry leaves the whole list of stages
    // empty. The later ID wins, and an empty Name replaces the default where a missing one would
    // not.
    Put("<?xml version=\"1.0\"?><Balls><ID>99</ID><!-- <Node> -->"
        "<Node><ID>1</ID><Name>A &amp; B</Name><Tilt>3000</Tilt><Price>12</Price><Cost>1</Cost><Stages>3,,4</Stages></Node>"
        "<Node><Other>1</Other></Node>"
        "<Node><ID>2</ID><Tilt>fast</Tilt><Price>70000</Price><Stages>1,x</Stages><ID>3</ID><Name/></Node></Balls>");
    const auto balls = ReadBalls();
    ASSERT_EQ(balls.size(), 3u);
    const Ball &full = *balls[0], &empty = *balls[1], &wrong = *balls[2];
    EXPECT_EQ(std::tie(full.id, full.name, full.tilt, full.price, full.cost, full.stages, full.sum),
              std::tuple(1, "A & B", 0.3f, 12, CommonDefine::CostType::Chip, std::vector{3, 4}, 1));
    EXPECT_EQ(std::tie(empty.id, empty.name, empty.tilt), std::tuple(7, "none", 1.f));
    EXPECT_EQ(std::tie(wrong.id, wrong.name, wrong.tilt, wrong.price, wrong.stages),
              std::tuple(3, "", 1.f, 5, std::vector<int>()));
}

TEST_F(Tables, ADownloadCountsHoweverItWasWritten) {
    Put("<T><Node><ID>1</ID></Node></T>", true);
    // A byte order mark, attributes and blanks inside tags must not count as damage. Two rows
    // instead of one show that the cache goes before the built-in copy.
    Put("\uFEFF<T version=\"2\"><Node ><ID>2</ID></Node >\n<Node new=\"yes\"><ID>many</ID><Name>B</Name></Node></T >");
    const auto balls = ReadBalls();
    ASSERT_EQ(balls.size(), 2u);
    EXPECT_EQ(balls[0]->id, 2);
    EXPECT_EQ(std::pair(balls[1]->id, balls[1]->name), std::pair(7, std::string("B"))) << "one cell costs no more than itself";
}

TEST_F(Tables, ADamagedDownloadGivesWayToTheBuiltInCopyForGood) {
    EXPECT_TRUE(ReadBalls().empty());  // there is none at all
    Put("<T><Node><ID>1</ID></Node></T>", true);
    const std::string whole = "<T><Node><ID>2</ID></Node><Node><ID>3</ID></Node></T>\n";
    Put(whole);
    EXPECT_EQ(ReadBalls().size(), 2u);
    // The longest piece tried ends in "</", so the closing tag is broken at each length. Dropping
    // just the line break would leave a complete table.
    for (size_t length = 0; length + 2 < whole.size(); ++length) {
        Put(whole.substr(0, length));
        ASSERT_EQ(ReadBalls().size(), 1u) << length;
        // The damaged file is deleted from the cache.
        ASSERT_FALSE(Files::Read(Files::CacheFolder() + "/New_RefTestBall.xts"));
    }
    // A complete table without rows is valid, so it is not replaced by the built-in row.
    Put("<T></T>");
    EXPECT_TRUE(ReadBalls().empty());
    EXPECT_FALSE(ResourceManager::Instance()->GetCacheData("../settings.txt"));
}

}  // namespace
}  // namespace bowling
