/*
 * Checks how play moves achievements and missions forward and how effects fill in their texts. The
 * rows come from the game's own tables and are picked by kind, so targets are read from the row
 * instead of being written down here. Achievements stop at their target and wait for a separate
 * call to clear them, while a mission clears itself on reaching its target. The fixture loads the
 * achievement table before each test and resets the engine after it.
 */
#include "core/define/Player.h"
#include "core/define/Rewards.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EffectManager.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using Type = CommonDefine::AchievementType;

class Awards : public testing::Test {
protected:
    Awards() {
        Files::UseScratchFolders();
        all.Load();
    }
    ~Awards() { ResetEngine(); }

    /// The table's own rows of that kind, in rising steps.
    std::vector<AchievementInfoManager::Achievement> Of(Type type) const {
        // This is a copy of the list, so erasing and sorting leave the table alone. The rows
        // themselves are pointers and stay shared with it.
        auto rows = all.GetAchievement();
        std::erase_if(rows, [type](const auto& row) { return row->achievementType != type; });
        std::sort(rows.begin(), rows.end(), [](const auto& a, const auto& b) { return a->targetCount < b->targetCount; });
        return rows;
    }
    void Begin(const std::vector<AchievementInfoManager::Achievement>& rows) {
        // The counts start at 0 and match the ids by position, so both lists must have the same
        // length.
        std::vector<int> ids, counts(rows.size());
        for (const auto& row : rows) ids.push_back(std::stoi(row->id));
        mine.LoadProgressAchievementList(ids, counts);
    }

    AchievementInfoManager& all  = *AchievementInfoManager::Instance();
    AchievementManager&     mine = *AchievementManager::Instance();
};

TEST_F(Awards, TotalsCountUpToEachTarget) {
    const auto strikes = Of(Type::Strike), pins = Of(Type::FallenPin);
    ASSERT_GE(strikes.size(), 2u);
    ASSERT_FALSE(pins.empty());
    Begin({strikes[0], strikes[1], pins[0]});
    // The same strikes count for both rows. With a first target of 10, say, 11 strikes leave that
    // row at 10 and the second at 11.
    mine.Strike(strikes[0]->targetCount + 1);
    EXPECT_EQ(mine.GetCurrentProgress(strikes[0]->id), strikes[0]->targetCount);
    EXPECT_EQ(mine.GetCurrentProgress(strikes[1]->id), strikes[0]->targetCount + 1);
    mine.FalledPin(4);
    mine.FalledPin(3);
    EXPECT_EQ(mine.GetCurrentProgress(pins[0]->id), 7);
    // A jump far past the target is cut back to it as well.
    mine.FalledPin(1'000'000'000);
    EXPECT_EQ(mine.GetCurrentProgress(pins[0]->id), pins[0]->targetCount);
    // This is 6,442,450,944, more than 32 bits can hold.
    mine.TotalWinning(int64_t{3} << 31);
    EXPECT_TRUE(mine.IsAllClear(Type::TotalWinning)) << "not in progress";
}

TEST_F(Awards, EachDayWithAGameLengthensTheRowOnce) {
    // The row with the highest target is taken, so that its limit does not hide the count of days.
    const auto days = Of(Type::Continuousattendance).back();
    mine.LoadProgressAchievementList(std::vector{std::stoi(days->id)}, std::vector{0});
    // Each pair is a day and the row expected after playing on it. The second game on a day adds
    // nothing.
    for (const auto& [day, row] : {std::pair(1, 1), {1, 1}, {2, 2}, {2, 2}, {3, 3}}) {
        WallClock::Set(DateTime(2026, 12, day, 12));
        mine.PlayToday();
        EXPECT_EQ(mine.GetCurrentProgress(days->id), row);
    }
    WallClock::FollowMachine();
}

TEST_F(Awards, OnlyTheServerClearsAndOnlyOnce) {
    const auto strike  = Of(Type::Strike).at(0);
    const int  id      = std::stoi(strike->id);
    // Changes the row the manager uses too, since both point to the same one. Clearing it then has
    // to hand out ball 1003.
    strike->rewardType = CommonDefine::RewardCostType::Ball, strike->rewardItemId = 1003;
    Begin({strike});
    // Ignored as long as the list of completed achievements has not been loaded.
    mine.ClearAchievement(id);
    EXPECT_FALSE(mine.IsClear(strike->id)) << "what is complete has not arrived yet";
    mine.LoadCompleteAchievementList(std::vector{9, 8, 7, 6, 5, 4});
    mine.ClearAchievement(id);
    // Clearing twice counts once: six loaded and one new make 7. The newest stands first, and only
    // five are listed.
    mine.ClearAchievement(id);
    EXPECT_EQ(mine.ClearCount(), 7);
    EXPECT_EQ(mine.GetLatestCompleteInfo().front(), strike);
    EXPECT_EQ(mine.GetLatestCompleteInfo().size(), 5u);
    EXPECT_TRUE(EquipmentManager::Instance()->IsMyBall(1003));
    // The opponent's total is the number sent along, 12, and not the length of the list, which is
    // cut to five.
    mine.SetOpponentClearInfo(12, std::vector{id, 2, 3, 4, 5, 6, 7, 8});
    EXPECT_EQ(mine.OpponentClearCount(), 12);
    EXPECT_EQ(mine.GetOpponentLatestCompleteInfo().size(), 5u);
}

TEST_F(Awards, AMissionCountsToItsTarget) {
    MissionManager& missions = *MissionManager::Instance();
    missions.Load();
    missions.SetProgressRefreshTime(1000);
    MissionManager::Mission counting;
    // Looks for the first mission that counts progress. The loop has no other end, so the table
    // must contain one.
    for (int id = 1; !counting; ++id)
        if (const auto mission = missions.GetMissionInfo(id); mission && mission->isProgress) counting = mission;
    missions.SetCurrentMission(counting->id);
    const int target = std::stoi(counting->value);

    // A reference, so the assignments below change the account itself.
    bool& isNew = AccountManager::Instance()->IsNewInstaller;
    isNew       = true;
    missions.NotifyMissionProgress(target, true);
    EXPECT_FALSE(missions.IsClearCurrentMission()) << "nobody had told him of it";
    isNew = false;
    // With two rewards taken, clearing this mission makes the third the current one and the fourth
    // the next.
    missions.SetClearProgress(2);
    missions.NotifyMissionProgress(target - 1, false);
    EXPECT_FALSE(counting->isClear);
    EXPECT_TRUE(counting->GetDescriptionText().ends_with("(" + std::to_string(target - 1) + "/" + counting->value + ")"));
    missions.NotifyMissionProgress(target, true);
    EXPECT_TRUE(counting->isClear && missions.IsClearCurrentMission());
    EXPECT_EQ(missions.CurrentRewardInfo()->sequence, 3);
    EXPECT_EQ(missions.NextRewardInfo()->sequence, 4);
    missions.NotifyMissionProgress(target, true);
    EXPECT_EQ(missions.TakeUntold().size(), 2u) << "he has played on without seeing the lobby";
    // One second more than the refresh time set above, so the progress starts again from 0.
    RunFor(1001);
    EXPECT_EQ(missions.CurrentProgress(), 0) << "a new day";
    // No mission has this id. Progress reported for it must do no harm, and the earlier clear is
    // still remembered.
    missions.SetCurrentMission(999);
    missions.NotifyMissionProgress(1, true);
    EXPECT_FALSE(missions.CurrentMissionInfo());
    EXPECT_TRUE(missions.IsClearCurrentMission()) << "the lobby has not told of it yet";
}

TEST_F(Awards, EffectsFillTheirDescriptions) {
    const auto effect = [](int rate) {
        auto one        = std::make_shared<EffectInfo>();
        one->nRateValue = rate;
        return one;
    };
    // The number in braces picks the effect by position. A position past the last effect gives 0,
    // and a brace that is never closed stays as it is.
    for (const auto& [key, text] : std::vector<std::pair<std::string, std::string>>{
             {"{0} % and {1} %", "10 % and 25 %"}, {"{1}, {2}", "25, 0"}, {"none", "none"}, {"open {", "open {"}})
        EXPECT_EQ(EffectInfoManager::MakeString({effect(10), effect(25)}, key), text);
    // Without any effects the text is returned with its marks still in it.
    EXPECT_EQ(EffectInfoManager::MakeString(std::vector<EffectInfoManager::Effect>(), "{0}"), "{0}");
    EXPECT_EQ(EffectManager::GetSkillType(10305), eEffectSkillType::PlayRewind);

    EffectInfoManager& effects = *EffectInfoManager::Instance();
    EffectManager&     match   = *EffectManager::Instance();
    effects.Load();
    ASSERT_TRUE(effects.GetFirstEffectInfo(1));
    const int id = effects.GetFirstEffectInfo(1)->nEffectID;
    match.SetInGameSkill(7, 1);
    // The count belongs to one player and one effect: 7 gets 3, while 8, who was given no skill,
    // reads 0.
    match.SetInGameSkillCount(7, id, 3);
    EXPECT_EQ(match.GetInGameSkillCount(7, id), 3);
    EXPECT_EQ(match.GetInGameSkillCount(8, id), 0);
    EXPECT_NE(effects.GetEffectInfo(id)->nUseCnt, 3) << "the players have copies";
}

}  // namespace
}  // namespace bowling
