/*
 * Checks the catalogue of all equipment against what the player owns, then the sets the shop sells
 * and the level table. The managers are single instances shared by the whole program, so the
 * fixture loads the catalogue and empties the player's collection before each test. Pins must be
 * added and then set active before they can be used, while adding is enough for balls. One test
 * writes to a catalogue entry through the pointer it is given, so the change is seen by whoever
 * looks that entry up next.
 */
#include "core/ShardConfigInfo.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

class Equipment : public testing::Test {
protected:
    // The two references below are bound before this body runs, so both instances are fetched
    // before the folders are switched, but loading and clearing come after.
    Equipment() {
        Files::UseScratchFolders();
        all.Load();
        mine.ClearEquipment();
    }
    void Own(int id) {
        mine.AddPin(id);
        mine.SetActiveCollectEquipment(id, true);
    }

    EquipmentInfoManager& all  = *EquipmentInfoManager::Instance();
    EquipmentManager&     mine = *EquipmentManager::Instance();
};

TEST_F(Equipment, PinsAreUsedWhenTheServerSaysSo) {
    Own(2001);
    mine.ChangePin(2001);
    mine.AddPin(2009);
    const auto pins = mine.GetCollectEquipmentInfo(2009);
    EXPECT_EQ(pins, all.GetCollectEquipmentInfo(2009));
    // Each string holds one character per piece, ten in all: "1011000000" has three ones, so 10 -
    // 3 = 7 are left. A string that is too short is not counted at all: "111" leaves 10, not 7,
    // and it also wipes out the three pieces set just before.
    for (const auto& [pieces, left] :
         std::vector<std::pair<std::string, int>>{{"1011000000", 7}, {"111", 10}, {"1111111111", 0}, {"", 10}}) {
        mine.SetCollectEquipmentCollection(2009, pieces);
        EXPECT_EQ(pins->RemainPieceCount(), left) << pieces;
        // The comparison yields 0 or 1: pin 2009 counts once no piece is missing, and 2001 does
        // not count because it is active already.
        EXPECT_EQ(mine.CanActivePinCount(), left == 0);
    }
    mine.SetCollectEquipmentCollection(2009, "1111111100");
    EXPECT_EQ(all.GetInstantActiveEquipmentIdInStage(), 2009);
    // Slots count from zero, so 7 is the last of the eight ones and 8 the first gap; -1 is
    // answered with false.
    EXPECT_TRUE(pins->IsCollectSlot(7) && !pins->IsCollectSlot(8) && !pins->IsCollectSlot(-1));
    // The pin is added but not active yet, so the change is refused and 2001 stays in use.
    mine.ChangePin(2009);
    EXPECT_EQ(mine.CurrentPinId(), 2001);
    mine.SetActiveCollectEquipment(2009, true);
    mine.ChangePin(2009);
    EXPECT_EQ(mine.CurrentPinId(), 2009);
    EXPECT_EQ(mine.PinCount(), 2);
}

TEST_F(Equipment, WhatIsCompleteOpensTheNext) {
    const auto opened = [&](int by) {
        std::vector<int> ids;
        for (const auto& design : all.GetUnlockCollectEquipment(by)) ids.push_back(design->id);
        return ids;
    };
    Own(2001);
    EXPECT_EQ(opened(2001), std::vector{2004});
    // With several prerequisites all the numbers must be owned: 2001 alone opens nothing, 2001 and
    // 2002 together do. The word "soon" is no number and does not hold the design back.
    all.GetCollectEquipmentInfo(2004)->prerequisiteId = "2001,2002,soon";
    EXPECT_TRUE(opened(2001).empty());
    Own(2002);
    EXPECT_EQ(opened(2001), std::vector{2004});
    Own(2004);
    EXPECT_TRUE(opened(2001).empty()) << "owned already";
}

TEST_F(Equipment, BallsAreOwnedOnceAndAlwaysThere) {
    EXPECT_TRUE(mine.AddBall(1003));
    EXPECT_FALSE(mine.AddBall(1003));
    EXPECT_TRUE(mine.RemoveBall(1003));
    EXPECT_FALSE(mine.RemoveBall(1003));
    // Ball 0 was never added, so the configured default becomes the current ball.
    mine.ChangeBall(0);
    EXPECT_EQ(mine.CurrentBallId(), ShardConfigInfo::Instance()->DefalutBallID());
    EXPECT_EQ(mine.CurrentBallInfo()->throwHeight, 0);
    EXPECT_EQ(all.GetItemSubstituteInfo(2009)->CostType, CommonDefine::RewardCostType::Chip);
}

/// Hand and tilt push the weight along, too.
TEST_F(Equipment, BallsDoWhatTheySayOfThemselves) {
    const auto  speedOf = [](const BallInfo& ball) { return ball.throwPowerMax / ball.ballMass; };
    const float usual   = speedOf(*all.GetBallInfo(1001));
    const auto  fastest = [&](std::string_view words) {
        // Words that no ball carries give 0, which then shows up in the comparisons below.
        float speed = 0;
        for (const auto& ball : all.BallInfos())
            if (ball->description == words) speed = std::max(speed, speedOf(*ball));
        return speed;
    };
    for (const auto& ball : all.BallInfos()) {
        EXPECT_GT(speedOf(*ball), usual - 1) << ball->codeName;
        EXPECT_GT(std::min(ball->tiltPowerLeft, ball->tiltPowerRight) / ball->ballMass, 0.995f) << ball->codeName;
    }
    // The steps add up: the best of Fast2 must beat ball 1001 by more than 20, and the best of
    // Fast3 by more than 25.
    EXPECT_GT(fastest("BallDesc_Fast1"), usual + 10);
    EXPECT_GT(fastest("BallDesc_Fast2"), fastest("BallDesc_Fast1") + 10);
    EXPECT_GT(fastest("BallDesc_Fast3"), fastest("BallDesc_Fast2") + 5);
}

TEST_F(Equipment, ASetIsMineWhenAllOfItIs) {
    ShopInfoManager& shop = *ShopInfoManager::Instance();
    shop.Load();
    ASSERT_FALSE(shop.GetBowlingAlleyInfos().empty());
    const EquipGroupShopInfo* alley = shop.GetBowlingAlleyInfos().front().get();
    // The first answer means nothing of the set is owned, the second that all of it is. A set
    // owned in part gives false for both, which is what the loop below looks for.
    const auto has = [&] { return std::pair(mine.IsNotHaveMyEquipmentGroup(alley), mine.IsMyEquipmentGroup(alley)); };
    EXPECT_EQ(has(), std::pair(true, false));
    for (const auto& item : shop.GetPackageItemInfos(alley->PackageItemID)) {
        using CommonDefine::PackageItemType;
        // Asked before each item is added, so the set may not count as complete while even the
        // last one is lacking.
        EXPECT_FALSE(mine.IsMyEquipmentGroup(alley));
        if (item->packageItemType == PackageItemType::Ball) mine.AddBall(item->itemId);
        if (item->packageItemType == PackageItemType::Interior) mine.AddInterior(item->itemId);
        if (item->packageItemType == PackageItemType::Pin) Own(item->itemId);
        // A lane is set active as a pin is; the comma keeps both calls under the one condition.
        if (item->packageItemType == PackageItemType::Lane)
            mine.AddLane(item->itemId), mine.SetActiveCollectEquipment(item->itemId, true);
        EXPECT_FALSE(mine.IsNotHaveMyEquipmentGroup(alley));
    }
    EXPECT_EQ(has(), std::pair(false, true));
    EXPECT_FALSE(mine.IsMyEquipmentGroup(nullptr));
}

TEST_F(Equipment, LevelsBeyondTheTableDivideNothingByZero) {
    AccountInfoManager& levels = *AccountInfoManager::Instance();
    levels.LoadLevelInfo();
    EXPECT_GT(levels.GetLevelMaxExp(2), levels.GetLevelMaxExp(1));
    // Beyond the table the answer is 1 and not 0, so experience can still be divided by it.
    EXPECT_EQ(levels.GetLevelMaxExp(100000), 1);
    EXPECT_EQ(levels.GetNextBonusRewardLevel(6), 10);
    EXPECT_EQ(levels.GetNextBonusRewardLevel(100), 0);
    const auto korea = AccountInfoManager::LoadFlagTexture("KR");
    EXPECT_GT(korea->Width(), 0);
    EXPECT_NE(korea, AccountInfoManager::LoadFlagTexture("??"));
}

}  // namespace
}  // namespace bowling
