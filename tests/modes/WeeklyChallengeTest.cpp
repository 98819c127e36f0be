/*
 * Checks the weekly challenge first as plain data and then on its map. The first fixture hands
 * challenge lists, cleared states and friends to the shared singleton and asks it for the current
 * challenge; the second opens the map panel and looks at scrolling, touch flags and friend
 * markers. The tests supply the list of challenges before any states, since progress is measured
 * against it. The first fixture resets the engine after each test, because the singleton would
 * carry its data over.
 */
#include "core/ShardConfigInfo.h"
#include "engine/widgets/Slider.h"
#include "modes/challenge/PanelSingleMap.h"
#include "modes/challenge/SingleFriends.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "modes/challenge/WeeklyChallengeUI.h"
#include "social/friends/FriendManager.h"
#include "ui/PopupUI.h"
#include "ui/Stage.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {
namespace {

class WeeklyChallenges : public testing::Test {
public:
    // Public because a test derives from this class, and C++ does not let it form a pointer to a
    // protected member through the base's name.
    void OnUpdating(bool isUpdating) { heard += isUpdating ? "soon " : "now "; }

protected:
    void SetUp() override {
        Files::UseScratchFolders();
        ShardConfigInfo::Instance()->Load();
        // The list has a gap on purpose: 10 is the last challenge although only two are named.
        week().SetInfo({{.i32ChallengeID = 1}, {.i32ChallengeID = 10}}, 60);
    }
    void                        TearDown() override { ResetEngine(); }
    static WeeklyChallengeInfo& week() { return *WeeklyChallengeInfo::Instance(); }

    std::string heard;
};

TEST_F(WeeklyChallenges, TheNextOneFollowsTheLastThatIsCleared) {
    EXPECT_EQ(week().CurChallengeID(), 1);
    week().SetState({{1, true, 60}, {2, true, 70}});
    // Clearing 1 and 2 gives 3, which the list does not contain, so the number is counted on and
    // not looked up.
    EXPECT_EQ(week().CurChallengeID(), 3);
    EXPECT_FALSE(week().CheckClearLastStage());
    week().SetState({{10, true, 99}});
    EXPECT_EQ(week().CurChallengeID(), 10) << "there is none behind the last";
    EXPECT_TRUE(week().CheckClearLastStage());
    EXPECT_EQ(week().GetState(1)->i32BestScore, 60) << "what a list does not name stays";
    // Lists are merged into what is known, except for an empty one, which wipes all progress.
    week().SetState({});
    EXPECT_EQ(week().CurChallengeID(), 1);
    EXPECT_FALSE(week().GetState(1));
}

TEST_F(WeeklyChallenges, FriendsStandBehindWhatTheyHaveCleared) {
    // The first number is the last challenge a friend has cleared, and he is filed under the next:
    // 3 goes to 4. Having cleared 10 he stays at 10, and with 0 he is not filed under 1.
    week().SetFriendState({{0, 1, "nowhere"}, {3, 2, "a"}, {3, 3, "b"}, {10, 4, "last"}});
    ASSERT_TRUE(week().GetFriendState(4));
    EXPECT_EQ(week().GetFriendState(4)->size(), 2u);
    EXPECT_EQ(week().GetFriendState(4)->front().i32ChallengeID, 4);
    EXPECT_EQ(week().GetFriendState(10)->front().strUID.text, "last");
    EXPECT_FALSE(week().GetFriendState(1));
}

TEST_F(WeeklyChallenges, OnlyAnAnnouncedWeekBeginsAnew) {
    week().AddNotifyUpdateServerDelegate(Bind<&WeeklyChallenges::OnUpdating>(this));
    week().SetState({{2, true}});
    // Without an announcement a new list leaves the progress alone, so having cleared 2 still
    // gives 3.
    week().SetInfo({{.i32ChallengeID = 1}}, 5);
    EXPECT_EQ(week().CurChallengeID(), 3);
    week().SetUpdateServer(true);
    week().SetInfo({{.i32ChallengeID = 1}}, 5);
    EXPECT_EQ(week().CurChallengeID(), 1);
    EXPECT_EQ(heard, "soon now ");
    // Six seconds pass on a countdown of five, and the remainder stops at 0 instead of going
    // negative.
    RunFor(6);
    EXPECT_EQ(week().NextUpdateRemainTime(), 0);
}

TEST_F(WeeklyChallenges, RewardsHaveTwoSets) {
    WeeklyChallengeReward& rewards = *WeeklyChallengeReward::Instance();
    rewards.Load();
    ASSERT_TRUE(rewards.GetWeeklyRewardInfo(2, false));
    EXPECT_EQ(rewards.GetWeeklyRewardInfo(2, false)->front().eRewardType, RewardType::Item);
    EXPECT_EQ(rewards.GetWeeklyRewardInfo(2, true)->front().eRewardType, RewardType::Chip);
    EXPECT_FALSE(rewards.GetWeeklyRewardInfo(11, true));
    // The spelling counts: the lower-case word is not taken for the Chip type.
    EXPECT_EQ(WeeklyChallengeReward::GetRewardType("chip"), RewardType::None);
}

class WeekMap : public ScreenTest {
protected:
    static WeeklyChallengeInfo& week() { return *WeeklyChallengeInfo::Instance(); }
    // Closes a map that may still be open, so that each call builds it from the current data, then
    // gives the opening time to finish.
    static void                 Open() {
                        Prefabs().panelSingleMain()->OutNow();
                        WeeklyChallengeUI::OpenWeeklyChallenge();
                        RunFor(0.5f);
    }
};

TEST_F(WeekMap, FollowsThePlayer) {
    ShardConfigInfo::Instance()->Load();
    Open();
    EXPECT_FALSE(FindObject("m_arrStage0")) << "the server has not told of any challenge";
    std::vector<CNetWeeklyChallenge> map;
    for (int id = 1; id <= 10; ++id) map.push_back({.i32ChallengeID = id, .i32StageID = 14});
    week().SetInfo(map, 60);
    for (const auto& [cleared, scroll] : std::map<int, float>{{0, 1}, {5, 1}, {6, 2 / 3.f}, {8, 4 / 9.f}, {9, 0}, {10, 0}}) {
        // States add up otherwise, so each case starts from nothing.
        week().SetState({});
        std::vector<CNetWeeklyChallengeState> states;
        for (int id = 1; id <= cleared; ++id) states.push_back({id, true, 76});
        week().SetState(states);
        Open();
        EXPECT_NEAR(FindObject("m_UIScrollBar")->Get<ScrollBar>()->Value(), scroll, 0.01f) << cleared;
        // Nodes count from 0 and challenges from 1: with 6 cleared he stands on node 6, which is
        // challenge 7. With all ten cleared he stays on node 9, which then takes no touch and has
        // no effect.
        const Object* node = FindObject("m_arrStage" + std::to_string(std::min(cleared, 9)));
        EXPECT_EQ(node->Get<Widget>()->touch, cleared < 10) << cleared;
        EXPECT_NEAR(FindObject("m_tfOrgMyProfile")->Position().x, node->Position().x, 0.01f) << cleared;
        EXPECT_EQ(FindObject("m_tfOrgCurPosEffect") != nullptr, cleared < 10) << cleared;
    }
}

TEST_F(WeekMap, OneListOfFriendsIsOpenAtATime) {
    ShardConfigInfo::Instance()->Load();
    std::vector<CNetWeeklyChallenge> map;
    for (int id = 1; id <= 10; ++id) map.push_back({.i32ChallengeID = id, .i32StageID = 14});
    week().SetInfo(map, 60);
    Open();
    PopupUI::OpenCongratulations("");  // over the map he finds his first friends
    RunFor(0.5f);
    for (const char* name : {"a", "b", "c", "d", "e", "f"}) FriendManager::Instance()->AddFriend({.uid = name});
    // Markers count from 0 as well. Friend "a" has cleared 1 and stands at challenge 2, which is
    // Friend001, while the four who cleared 2 share Friend002.
    week().SetFriendState(
        {{1, 1, {"a"}}, {2, 2, {"b"}}, {2, 3, {"c"}}, {2, 4, {"d"}}, {2, 5, {"e"}}, {3, 6, {"f"}}, {3, 7, {"nobody"}}});
    UIPopupPanelManager::CurrentMainPopupPanel()->Out();
    RunFor(0.5f);
    const auto takesTouches = [](const char* marker) { return FindObject(marker)->Get<Widget>()->touch; };
    EXPECT_FALSE(takesTouches("Friend001")) << "he is alone there";
    EXPECT_EQ(FindObject("Friend002")->GetAllBelow<PanelSingleFriendIfno>().size(), 3u);
    EXPECT_EQ(FindObject("Friend003")->GetAllBelow<PanelSingleFriendIfno>().size(), 1u) << "who is no friend has no face";
    // An open list takes the touch from its own marker. Opening another list, or pressing the map
    // behind, closes it and gives the touch back.
    Press("Friend002");
    EXPECT_FALSE(takesTouches("Friend002"));
    Press("Friend003");
    EXPECT_TRUE(takesTouches("Friend002"));
    EXPECT_FALSE(takesTouches("Friend003"));
    Press("m_ObjMapBack");
    EXPECT_TRUE(takesTouches("Friend003"));
    week().SetFriendState({{4, 1, {"a"}}});  // while he looks
    // One frame is enough for the open map to rebuild its markers: clearing 4 puts "a" on
    // Friend004, and the marker that nobody needs now disappears.
    RunFrames(1);
    EXPECT_TRUE(FindObject("Friend004"));
    EXPECT_FALSE(FindObject("Friend003"));
}

}  // namespace
}  // namespace bowling
