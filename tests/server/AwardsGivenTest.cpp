/*
 * Changes the stored values of signed-in players and checks which achievements follow, what they
 * pay and when the client hears of them. A value set inside house.Do reaches awards through
 * house.OnChange, and the lines that come of it are read from the player's test client. Awards
 * wait until the variant of the rewards is known, so Enter names it right after the sign-in. Heard
 * hands out the lines since its last call, so tests also use it to drop what came before.
 */
#include "server/rooms/Awards.h"

#include "HouseTest.h"

#include "core/CommonDefine.h"
#include "server/rooms/Records.h"

namespace bowling {
namespace {

using Type = CommonDefine::AchievementType;
using testing::Contains;
using testing::HasSubstr;

class AwardsGivenTest : public HouseTest {
protected:
    AwardsGivenTest() {
        house.OnChange = [this](Player& player) { awards.OnChange(player); };
    }
    Player& Enter(int pid, bool isInTrial = false) {
        SignIn(pid);
        Ask(pid).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::AchievementReward, isInTrial}});
        clients[pid]->Heard();
        return *house.players.At(pid);
    }
    void Set(Player& player, Value value, int id, int64_t number) {
        house.Do([&] { player.Set(value, id, number); });
    }
    // The comma ends the number, so award 7 does not match a line about award 76.
    static std::string Complete(const std::string& award) { return "NotifyAchievementComplete(nAchievementID=" + award + ","; }

    Awards awards{house};
};

TEST_F(AwardsGivenTest, EachKindFollowsFromWhatIsStored) {
    // Which stored value, under which id, counts for a kind. The worth turns an award's target
    // into the unit of that value, such as hours into seconds.
    struct Case {
        Type    kind;
        Value   value;
        int     id    = 0;
        int64_t worth = 1;  // of one step
    };
    constexpr int        Mode = static_cast<int>(eGameMode::Tournament), Frames = 5;
    std::map<Type, Case> deeds;
    for (const Case& one : std::vector<Case>{{Type::Strike, Value::Strikes},
                                             {Type::Spare, Value::Spares},
                                             {Type::StrikeStreak, Value::BestStrikes},
                                             {Type::Score, Value::BestScore, Frames},
                                             {Type::Win, Value::Won, Mode},
                                             {Type::WinStreak, Value::BestWinStreak},
                                             {Type::TotalWinning, Value::ChipsWon},
                                             {Type::LevelUp, Value::Level},
                                             {Type::PlayTime, Value::PlayTime, 0, 3600},
                                             {Type::Rematch, Value::Rematches}})
        deeds.emplace(one.kind, one);
    int pid = 0;
    for (const auto& award : AchievementInfoManager::Instance()->GetAchievement()) {
        const Type kind    = award->achievementType;
        // Kinds without a row are counted as deeds, with the kind itself as the id.
        const Case deed    = deeds.contains(kind) ? deeds.at(kind) : Case{kind, Value::Deed, static_cast<int>(kind)};
        // A new player for each award, since the values that one award needs could complete
        // another of the same kind.
        Player&    player  = Enter(++pid);
        const auto message = HasSubstr(Complete(award->id));
        // One step short, exactly there, one step past. For play time with a target of 2 that is
        // 3600, 7200 and 10800, and the message may come at 7200 alone.
        Set(player, deed.value, deed.id, deed.worth * (award->targetCount - 1));
        EXPECT_THAT(clients[pid]->Heard(), testing::Not(Contains(message))) << award->title;
        Set(player, deed.value, deed.id, deed.worth * award->targetCount);
        EXPECT_THAT(clients[pid]->Heard(), Contains(message)) << award->title;
        Set(player, deed.value, deed.id, deed.worth * (award->targetCount + 1));
        EXPECT_THAT(clients[pid]->Heard(), testing::Not(Contains(message))) << award->title << " comes once";
    }
}

TEST_F(AwardsGivenTest, PaysBeforeItTellsAndOnlyWhoseAmountsItKnows) {
    constexpr int FirstStrike = 76, Thunder = 1037;
    // Enter is not used here, because it would name the variant before the first strike.
    SignIn(1);
    Player& player = *house.players.At(1);
    Set(player, Value::Strikes, 0, 1);
    EXPECT_EQ(player.Get(Value::Achievement, FirstStrike), 0) << "his client has not named its variant";
    clients[1]->Heard();
    Ask(1).NotifyABTestType(ServerHost, context, {{EABTEST_TYPE::AchievementReward, false}});
    const auto heard = clients[1]->Heard();
    ASSERT_GE(heard.size(), 2u);
    EXPECT_THAT(heard.front(), HasSubstr("NotifyChangeChip"));
    EXPECT_THAT(heard.back(), HasSubstr("NotifyAchievementComplete"));

    Set(player, Value::Strikes, 0, 200);
    EXPECT_TRUE(player.Owns(Thunder));
    EXPECT_THAT(awards.OpenOf(player), testing::Each(testing::Field(&CAchievementInProgress::m_i32ID, testing::Ne(FirstStrike))));
    EXPECT_THAT(AchievementsOf(player), Contains(FirstStrike));

    ShardConfigInfo::Instance()->SetValue("Select_AB_Test", "1");
    SignIn(2);
    // The table is shared with other tests, so the switch is on for this one sign-in.
    ShardConfigInfo::Instance()->SetValue("Select_AB_Test", "0");
    Set(*house.players.At(2), Value::Strikes, 0, 1);
    EXPECT_NE(house.players.At(2)->Get(Value::Achievement, FirstStrike), 0) << "where no client names it, the table does";
}

TEST_F(AwardsGivenTest, ADayWithoutAGameBreaksTheRow) {
    constexpr int SevenDays = 80;
    Player&       player    = Enter(1);
    Set(player, Value::Deed, static_cast<int>(Type::Continuousattendance), 5);
    for (const auto& [daysAgo, shown] : std::map<int, int>{{0, 5}, {1, 5}, {2, 0}}) {
        // Days are counted whole. With the last game today or yesterday the row of 5 stands; two
        // days ago means that a day was missed, and 0 is shown.
        Set(player, Value::LastGameDay, 0, UnixNow() / CommonDefine::DaytoSec - daysAgo);
        EXPECT_THAT(awards.OpenOf(player),
                    Contains(testing::AllOf(testing::Field(&CAchievementInProgress::m_i32ID, SevenDays),
                                            testing::Field(&CAchievementInProgress::m_i32Progress, shown))));
    }
}

TEST_F(AwardsGivenTest, WhoIsSignedInPlays) {
    awards.Move();
    const Player& player = Enter(1);
    // Each turn is 30 seconds on: at 0, 30, 60, 90 and 120 seconds the stored play time is 0, 60,
    // 60, 120 and 120.
    for (const int minutes : {0, 1, 1, 2, 2}) {
        awards.Move();
        EXPECT_EQ(player.Get(Value::PlayTime), 60 * minutes);
        now += 30;
    }
}

TEST_F(AwardsGivenTest, AClientReportsOnlyWhatItAloneSeesAndEachOnce) {
    const Player& player = Enter(1);
    // The second visit to the shop adds nothing, and strikes and collected chips leave no deed
    // when a client claims them.
    for (const Type type : {Type::EnterShop, Type::EnterShop, Type::Strike, Type::CollectChip})
        Ask(1).NotifyAchievement(ServerHost, context, static_cast<uint8_t>(type));
    EXPECT_EQ(player.Of(Value::Deed), (std::map<int, int64_t>{{static_cast<int>(Type::EnterShop), 1}}));
}

}  // namespace
}  // namespace bowling
