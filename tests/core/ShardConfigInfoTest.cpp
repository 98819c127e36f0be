/*
 * Checks the settings that tune the game: their defaults, the shipped table that Load lays over
 * them, and the reading of single values through SetValue. The first test works on the shared
 * instance, because GameManager takes its limits from there. The second uses an object of its own
 * that is never loaded, so values from the shipped table cannot mix in. Its groups build on each
 * other, since each set changes the same object.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Rewards.h"
#include "core/define/Shop.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

using CommonDefine::GameMode;
using CommonDefine::ProductType;
using CommonDefine::RewardType;

TEST(ShardConfigInfo, TheShippedTableTunesTheDefaults) {
    ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // These are the values before Load. The round limit of 0 and the closed rewards change once
    // the table is read.
    EXPECT_EQ(
        std::tuple(config.BeginnerStageID(), config.JackpotKingEntryFee(), config.CheckFallPin(), config.TrickShotBonusPeriod(),
                   config.BowlingRush_ball_speed_increase(), config.RoundLimitPeriod(), config.CanRecvReward()),
        std::tuple(1, 300, true, 4.f, 0.3f, 0.f, false));
    config.Load();
    EXPECT_EQ(std::tuple(config.RoundLimitPeriod(), config.BowlingRush_ball_speed_increase(), config.RebattleLimitGrowthCount(),
                         config.ABTest_LevelUp_RewardPercent(), config.CanRecvReward()),
              std::tuple(30.f, 0.3f, 3, 1.f, true));
    EXPECT_TRUE(config.NorvaURL().ends_with("trials"));

    // The table gives this time in thousandths: 12500 becomes 12.5 seconds.
    config.SetValue("RoundLimitPeriod", "12500");
    // A second Load must not read the table again, or the limit would go back to 30.
    config.Load();  // once is enough
    EXPECT_EQ(config.RoundLimitPeriod(), 12.5f);

    GameManager& game = *GameManager::Instance();
    // The growth count loaded above is 3, so up to three rematches keep the rate at 2 and the
    // fourth lowers it to 1.
    for (const auto& [rematches, rate] : {std::pair(0, 2), {3, 2}, {4, 1}}) {
        game.RematchCount = rematches;
        EXPECT_EQ(game.GetEntryChipRate(), rate) << rematches;
    }
}

TEST(ShardConfigInfo, ValuesAreReadAsTheirSettingWants) {
    ShardConfigInfo config;
    const auto      set = [&](std::initializer_list<std::pair<const char*, const char*>> rows) {
        for (const auto& [key, value] : rows) config.SetValue(key, value);
    };
    set({{"", "1"},
         {"Nonsense", "1"},
         {"BeginnerStageID", "first"},
         {"ABTest_LevelUp_RewardPercent", "150"},
         {"VIPMemberFreeProductID", "8000000000"},
         {"RollbackFrameCostType", "5"},
         {"Infinity_offline", "-1"},
         {"FirstPurchase_Reward_OnOff", "-1"},
         {"CheckFallPin", "2"},
         {"EventURL_Diamond", "first"},
         {"EventURL_Diamond", "second"},
         {"TutorialJumpHurdle", "101,,102"}});
    // Unreadable text leaves the default 1, a percentage of 150 becomes the factor 1.5, and the
    // product number needs more than 32 bits. Switches differ in how they read a number: -1 leaves
    // one off and another on, and 2 turns the pin check off.
    EXPECT_EQ(std::tuple(config.BeginnerStageID(), config.ABTest_LevelUp_RewardPercent(), config.VIPMemeberFreeProductID(),
                         config.RewindCostType(), config.SagaOffline(), config.CanRecvFreePackReward(), config.CheckFallPin()),
              std::tuple(1, 1.5f, 8000000000, CommonDefine::CostType::Diamond, false, true, false));
    // The first address for a product wins over a later one. Cash has none and adds nothing to the
    // joined text.
    EXPECT_EQ(config.GetEventURL(ProductType::Diamond) + config.GetEventURL(ProductType::Cash), "first");
    // The empty entry between the two commas must not make an empty name count as a hurdle.
    EXPECT_TRUE(config.IsJumpHurdle("102") && !config.IsJumpHurdle("") && !config.IsKoreanSpecialProduct(""));

    // Whatever is written there, the game can be played.
    set({{"StartReqWaittingPeriod", "20"},
         {"RoundLimitPeriod", "half a minute"},
         {"ChallengeTotalCount", "2000000000"},
         {"PinEquipPieceMaxCount", "0"}});
    // Values that would spoil a game are replaced: text for the round limit gives 30 and not 0,
    // two billion challenges become 10, and no pieces become 1.
    EXPECT_EQ(std::tuple(config.StartReqWaittingPeriod(), config.RoundLimitPeriod(), config.ChallengeTotalCount(),
                         config.PinCollectPieceCount()),
              std::tuple(30.f, 30.f, 10, 1));

    // The switch for all rewards stands above the single ones, except for adverts.
    set({{"Reward_On_OSType", "1,2"},
         {"FacebookLoginReward_On_OSType", "0"},
         {"FacebookInviteReward_On_OSType", "1"},
         {"AdReward_On_OSType", ""}});
    // The list for all rewards lacks 0, so rewards are closed even where their own list contains
    // it, as for the Facebook login.
    EXPECT_FALSE(config.CanRecvFacebookLoginReward() || config.IsRewardPossible(RewardType::Rate));
    set({{"AdReward_On_OSType", "0"}});
    // Adverts look only at their own list, so a 0 there opens them while the main list is still
    // closed.
    EXPECT_TRUE(config.IsRewardPossible(RewardType::Advertisement_Diamond));
    set({{"AdReward_On_OSType", ""}});
    set({{"Reward_On_OSType", "1,,0"}});
    // Now the main list has its 0. Rate, which was given no list of its own here, follows it; the
    // login needs both lists and has them.
    EXPECT_TRUE(config.CanRecvFacebookLoginReward() && config.IsRewardPossible(RewardType::Rate) &&
                config.IsRewardPossible(RewardType::FacebookLogin));
    // The open main list does not help adverts, whose own list is empty again.
    EXPECT_FALSE(config.IsRewardPossible(RewardType::Advertisement_Diamond) ||
                 config.IsRewardPossible(RewardType::InviteQuiescenceFriends));

    set({{"HelpShiftTier1", "10"},
         {"HelpShiftTier2", "20"},
         {"HelpShiftTier3", "30"},
         {"HelpShiftTier4", "40"},
         {"HelpShiftTier5", "50"}});
    // The tier is the highest one whose limit the price reaches: 5 lies below the first limit and
    // gives 0, exactly 10 gives 1, and anything from 50 upwards stays at 5.
    for (const auto& [price, tier] : {std::pair(5, 0), {10, 1}, {30, 3}, {1000, 5}})
        EXPECT_EQ(config.GetHelpShiftTier(price), tier) << price;

    WallClock::Set(DateTime(2026, 5, 1, 12));
    // Without a start and an end there is no survey.
    EXPECT_FALSE(config.IsSurveyCheckTime());
    set({{"SurveyStartDate", "05/01/2026 11:59:59"}, {"SurveyEndDate", "05/02/2026 00:00:00"}});
    // The clock stands at noon, one second after the start and twelve hours before the end. An end
    // that cannot be read closes the survey again, as the next check shows.
    EXPECT_TRUE(config.IsSurveyCheckTime());
    set({{"SurveyEndDate", "soon"}});
    EXPECT_FALSE(config.IsSurveyCheckTime());

    // Counts how often 1 must be multiplied by the rate to reach the limit. For 3 and 10 the steps
    // are 3, 9, 27, so 3. Rates of 1 or less never get there and give 0. For the largest int the
    // answer is 31, but 2 to the power of 31 no longer fits an int, so the product needs a wider
    // type.
    for (const auto& [rate, limit, count] :
         {std::tuple(2, 8, 3), {3, 10, 3}, {10, 10, 1}, {1, 10, 0}, {0, 10, 0}, {-2, 8, 0}, {2, 1, 0}, {2, 2147483647, 31}})
        EXPECT_EQ(ShardConfigInfo::GetRebattleCount(rate, limit), count) << rate << " " << limit;
}

}  // namespace
}  // namespace bowling
