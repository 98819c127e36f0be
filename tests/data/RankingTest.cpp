/*
 * Plays both sides of the ranking traffic: a test asks RankManager for places, hands it the answer
 * a server would give, and looks at what is kept. RunFor moves the clock, on which it depends
 * whether a list is fresh or may be asked for again. The manager is a single instance and the
 * fixture clears none of its lists, so the order of calls within a test matters.
 */
#include "data/rankings/RankManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

// These pick one of the two lists kept for Single. Global and Country take no notice of them:
// their answers are stored under Cleared and read back under 0.
constexpr uint8_t Best = 1, Cleared = 2;

class Rankings : public testing::Test {
protected:
    Rankings() { Files::UseScratchFolders(); }

    // Both ends are included, so 1 to 50 gives 50 rows; fields other than the place keep their
    // defaults.
    static std::vector<CRankingUserData> Places(int from, int to) {
        std::vector<CRankingUserData> places;
        for (int place = from; place <= to; ++place) places.push_back({.Ranking = place});
        return places;
    }
    /// The game has asked, and not been answered yet.
    bool HasAsked(RankingType type, int from, int to) {
        ranks.RequestRankingList(type, from, to);
        return !ranks.IsRankingListUpdateComplete(type, Cleared);
    }
    void Answer(RankingType type, int from, int to, uint8_t score = Cleared) {
        ranks.SetRankingList(RankingListResultType::Successed, type, Places(from, to), score);
    }

    RankManager& ranks = *RankManager::Instance();
};

TEST_F(Rankings, EachLeagueKnowsItsLevelsAndWhatItsPlacesEarn) {
    ranks.Load();
    int level = 1;
    for (const auto& [id, league] : ranks.GetMyLeagueInfoz()) {
        // The leagues must join without gap or overlap, in the order of their ids: the first
        // begins at level 1, and one that ends at level 10 would have to be followed by one that
        // begins at 11.
        EXPECT_EQ(league->nLvMin, level) << league->strName;
        level               = league->nLvMax + 1;
        const auto* rewards = ranks.GetRankReward(RankingType::League, id);
        // It has to stop here on null, since the next lines read the first reward.
        ASSERT_TRUE(rewards) << league->strName;
        EXPECT_EQ(rewards->front().conditionValueMin, 1);
        EXPECT_EQ(rewards->front().rewardType, RewardType::Chip);
    }
    EXPECT_FALSE(ranks.GetRankReward(RankingType::Country, 0)) << "its places earn nothing";
    EXPECT_FALSE(ranks.SingleRankPlayRewardInfo()) << "no season yet";
    ranks.SetSeasonInfo({.Type = RankingType::Single, .RewardFreeSet = 1});
    EXPECT_EQ(ranks.SingleRankPlayRewardInfo()->conditionValueMin, 0);
}

TEST_F(Rankings, AListIsAskedForOnceAMinuteAndPageByPage) {
    EXPECT_TRUE(HasAsked(RankingType::Global, 1, 50));
    Answer(RankingType::Global, 1, 50);
    RunFor(30);
    EXPECT_FALSE(HasAsked(RankingType::Global, 1, 50));
    // Places 21 to 40 lie wholly within the 50 that were just answered.
    EXPECT_FALSE(HasAsked(RankingType::Global, 21, 40)) << "is there";
    // A page that is lacking does not wait for the minute to pass, and its rows join those already
    // there: 50 + 50 = 100.
    EXPECT_TRUE(HasAsked(RankingType::Global, 51, 100));
    Answer(RankingType::Global, 51, 100);
    EXPECT_EQ(ranks.GetRankingList(RankingType::Global, 0)->size(), 100u);
    RunFor(31);
    // By now 30 + 31 = 61 seconds have passed since the first page was answered, so it is asked
    // for anew. Beginning again at place 1 also drops the rows shown so far, the younger second
    // page included.
    EXPECT_TRUE(HasAsked(RankingType::Global, 1, 50));
    EXPECT_FALSE(ranks.GetRankingList(RankingType::Global, 0)) << "nothing to show yet";
    ranks.SetRankingList(RankingListResultType::ZeroRows, RankingType::Global, {}, 0);
    EXPECT_TRUE(HasAsked(RankingType::Global, 1, 50)) << "an empty list may be asked for again at once";
    Answer(RankingType::Global, 1, 50);
    // Without this call the answer given one line earlier would be fresh, and the same question
    // would not be sent.
    ranks.ForgetRequests();
    EXPECT_TRUE(HasAsked(RankingType::Global, 1, 50)) << "he has signed in anew, and the last answer may be lost";
}

TEST_F(Rankings, WhoWantsMorePlacesThanAreThereNeedNotWait) {
    EXPECT_TRUE(HasAsked(RankingType::Country, 1, 20));
    Answer(RankingType::Country, 1, 20);
    // Just 20 of the 50 places are there, so the request goes out although the last answer is new.
    EXPECT_TRUE(HasAsked(RankingType::Country, 1, 50));
    Answer(RankingType::Country, 1, 50);
    EXPECT_TRUE(HasAsked(RankingType::Country, 41, 60)) << "half of that page is there";
    Answer(RankingType::Country, 41, 60);
    // The last page overlaps places 41 to 50. They are kept once, so the list has 60 rows and not
    // 70.
    EXPECT_EQ(ranks.GetRankingList(RankingType::Country, 0)->size(), 60u);
}

TEST_F(Rankings, WhoHasScoredMaySeeTheListAnewAtOnce) {
    ranks.SetMyInfo({.Type = RankingType::Single, .Score = 80}, Best);
    EXPECT_TRUE(HasAsked(RankingType::Single, 1, 50));
    // Both Single lists are answered, each with its own call.
    Answer(RankingType::Single, 1, 50, Best), Answer(RankingType::Single, 1, 50, Cleared);
    EXPECT_FALSE(HasAsked(RankingType::Single, 1, 50));
    // The score is still 80 and just the place has changed, so the fresh list stays. The rise to
    // 190 below is what lifts the wait.
    ranks.SetMyInfo({.Type = RankingType::Single, .Score = 80, .Ranking = 31}, Best);
    EXPECT_FALSE(HasAsked(RankingType::Single, 1, 50)) << "others have";
    ranks.SetMyInfo({.Type = RankingType::Single, .Score = 190, .Ranking = 12}, Best);
    EXPECT_TRUE(HasAsked(RankingType::Single, 1, 50));
}

TEST_F(Rankings, OfTwoSingleListsEachTakesWhatItLacks) {
    HasAsked(RankingType::Single, 1, 20);
    Answer(RankingType::Single, 1, 20, Best);
    // Best now has 20 places and Cleared 12, so places 13 to 20 are asked for because one of the
    // two lacks them. Best is then given those eight a second time and must stay at 20 instead of
    // growing to 28, while Cleared grows from 12 to 20.
    Answer(RankingType::Single, 1, 12, Cleared);
    EXPECT_TRUE(HasAsked(RankingType::Single, 13, 20));
    Answer(RankingType::Single, 13, 20, Best);
    Answer(RankingType::Single, 13, 20, Cleared);
    EXPECT_EQ(ranks.GetRankingList(RankingType::Single, Best)->size(), 20u);
    EXPECT_EQ(ranks.GetRankingList(RankingType::Single, Cleared)->size(), 20u);
}

TEST_F(Rankings, ANewSeasonBeginsWithoutRecords) {
    ranks.SetSeasonInfo({.Type = RankingType::League, .SeasonNumber = 4});
    ranks.SetMyInfo({.Type = RankingType::League, .State = RankingState::Started, .Ranking = 9}, 0);
    // The second record pushes the first one back: 7 is current and 9 becomes the previous one.
    ranks.SetMyInfo({.Type = RankingType::League, .State = RankingState::Started, .Ranking = 7}, 0);
    // The same season number once more must leave both records alone; it takes a new number, 5, to
    // clear them.
    ranks.SetSeasonInfo({.Type = RankingType::League, .SeasonNumber = 4});
    EXPECT_EQ(ranks.MyInfo(RankingType::League, 0)->Ranking, 7);
    EXPECT_EQ(ranks.MyPrevInfo(RankingType::League, 0)->Ranking, 9);
    ranks.SetSeasonInfo({.Type = RankingType::League, .SeasonNumber = 5});
    EXPECT_EQ(ranks.MyInfo(RankingType::League, 0)->State, RankingState::Unregistered);
    EXPECT_FALSE(ranks.MyPrevInfo(RankingType::League, 0));
}

TEST(RankingTiers, HaveTheirPictures) {
    // Tiers outside 1 to 20 have no picture and give an empty name. Within a group the number
    // counts from one: 16 is Amature1, so 20 is Amature5.
    for (const auto& [tier, sprite] : std::vector<std::pair<int, std::string>>{{0, ""},
                                                                               {1, "GrandMaster"},
                                                                               {2, "Master2"},
                                                                               {6, "Pro1"},
                                                                               {15, "SemiPro5"},
                                                                               {16, "Amature1"},
                                                                               {20, "Amature5"},
                                                                               {21, ""}})
        EXPECT_EQ(RankManager::GetTierSpriteName(tier), sprite) << tier;
}

}  // namespace
}  // namespace bowling
