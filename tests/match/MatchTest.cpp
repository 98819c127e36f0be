/*
 * Plays whole matches through the real game objects and checks what the player would see, mostly
 * by finding panels and labels by name. The match fixture first brings the game into the offline
 * match, so its tests start with a current player and a ball ready. A test then puts the managers
 * into a state, lets frames run so that panels can react, and reads the result. Managers and
 * prefabs are shared instances, so cases looped inside one test also inherit what the case before
 * them left behind.
 */
#include "GameTest.h"
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "data/AccountManager.h"
#include "data/rankings/RankManager.h"
#include "engine/widgets/Label.h"
#include "match/phases/AfterGamePopups.h"
#include "match/phases/PhaseOfflineGame.h"
#include "match/result/PanelTournamentResult.h"
#include "match/score/PanelScore3LineBase.h"
#include "match/top/PanelGameTopSingle.h"
#include "match/top/PanelPlayingTutorial.h"
#include "match/versus/PanelVsCharacterInfo.h"
#include "modes/tournament/TournamentManager.h"
#include "protocol/Reward.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/Patience.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {
namespace {

using CommonDefine::Phase;

/// The whole game, in the offline match.
class Match : public GameTest {
protected:
    // The start needs its own run before the offline match is asked for, and the second run lets
    // that match come up before a test touches it.
    void SetUp() override {
        StartGame();
        RunFor(1);
        PhaseOfflineGame::StartOffline();
        RunFor(1);
    }

    static BowlingPlayer& Me() { return *BowlingPlayerManager::Instance()->CurrentPlayer(); }
    // The cast is needed only to call FindBelow on a const object; nothing is changed here. The
    // name must exist below the object and carry a Label, since neither result is checked.
    static std::string    TextOf(const Object& object, std::string_view name) {
           return const_cast<Object&>(object).FindBelow(name)->Get<Label>()->Text();
    }
};

TEST_F(Match, TheGoalIsReachedByItsOwnScore) {
    // The two scores lie on either side of the goal: 50 clears it and 49 fails. All other
    // arguments of EndGame stay the same, so the score alone decides which popup comes.
    for (const auto& [score, popup] :
         std::vector<std::pair<int, const char*>>{{50, "PanelPopupSingleClear"}, {49, "PanelPopupSingleFailed"}}) {
        BowlingGameSystem::Instance()->EndGame(score, 0, false, true, 0);
        PhaseManager::Instance()->ChangePhase(Phase::OfflineGameResult);
        RunFor(0.5f);
        EXPECT_TRUE(FindObject(popup)) << score;
    }
}

TEST_F(Match, ABallInTheHandStaysThereWhenTheGameIsPutAside) {
    Input::PauseApp(true);
    // One frame must pass while the app is paused, or the game would never run in the paused state
    // before it is resumed.
    RunFrames(1);
    Input::PauseApp(false);
    RunFor(0.5f);
    ASSERT_TRUE(FindObject("btnKeepGame"));
    Press("btnKeepGame");
    RunFor(0.5f);
    EXPECT_FALSE(FindObject("btnKeepGame"));
    // Going on must not count as a throw: the ball is still waiting and no round has ended.
    EXPECT_FALSE(Prefabs().bowlingBall()->IsInProcess());
    EXPECT_EQ(BowlingGameSystem::Instance()->TotalEndRoundCount(), 0);
}

TEST_F(Match, APausedThrowGoesOnOrIsOver) {
    const auto ball   = Prefabs().bowlingBall();
    const auto hint   = Prefabs().panelPlayingTutorial();
    const Vec2 middle = Input::ScreenSize() / 2;
    // The swipe covers 340 units in 0.16, about 2125 per unit of time, and x stays the same, so
    // the throw is straight.
    Input::Swipe(middle + Vec2(0, -300), middle + Vec2(0, 40), 0.16f);
    ASSERT_TRUE(RunUntil([&] { return ball->IsRoll(); }, 5));
    RunFrames(1);
    EXPECT_TRUE(hint->IsActive());
    // The hint is closed by hand, so that finding it inactive after the resume proves that the
    // resumed throw did not open it again.
    hint->OutNow();
    const auto pause = [] {
        Input::PauseApp(true);
        RunFrames(1);
        Input::PauseApp(false);
        RunFor(0.5f);
    };
    pause();
    EXPECT_FALSE(ball->IsRoll());
    Input::Tap("btnKeepGame");
    ASSERT_TRUE(RunUntil([&] { return ball->IsRoll(); }, 1));
    RunFrames(2);
    EXPECT_FALSE(hint->IsActive()) << "the throw has begun once";

    // This time the question is left unanswered and the phase changes instead. The two frames give
    // a held throw the chance to go on, which it must not do.
    pause();
    PhaseManager::Instance()->ChangePhase(Phase::Title);
    RunFrames(2);
    EXPECT_FALSE(ball->IsRoll() || ball->IsStart()) << "no pin falls behind the title";
}

TEST_F(Match, ACardTellsHowSomebodyPlays) {
    BowlingPlayer& player                                    = Me();
    // Me() gives a reference, so these values go into the current player himself. 6 wins of 8
    // games make the 75% expected below.
    std::tie(player.Name, player.PlayCount, player.WinCount) = std::tuple("Greta", 8, 6);
    const auto card = Template::Load("UI/Game/Prefabs/PanelVsCharacterInfo")->Copy<PanelVsCharacterInfo>(nullptr);
    // The same card is played twice: a streak of 1 must hide the streak mark, and 3 must bring it
    // back.
    for (const int streak : {1, 3}) {
        player.CurrentWinStreak = streak;
        card->PlayIntro(player);
        EXPECT_EQ(TextOf(*card->Owner(), "labelName"), "Greta");
        EXPECT_EQ(TextOf(*card->Owner(), "labelStat"), "6 of 8 won");
        EXPECT_EQ(TextOf(*card->Owner(), "labelWinningRate"), "75% won");
        EXPECT_EQ(card->Owner()->FindBelow("winStreak")->IsSelfActive(), streak > 1);
        EXPECT_FALSE(card->Owner()->FindBelow("spriteTier")->IsSelfActive()) << "he has no tier yet";
    }
}

TEST_F(Match, WhoLeavesAScreenWithTheChatListOpenCanTalkOnTheNext) {
    Object* const screen = Template::Load("UI/OutGame/Prefabs/PanelResult")->Copy(nullptr);
    Widget* const button = screen->FindBelow("btnChat")->Get<Widget>();
    screen->SetActive(true);
    button->click(button->Owner());
    EXPECT_TRUE(screen->FindBelow("panelChatSelect")->IsSelfActive());
    // The screen is put away with the list still open. Coming back, it must have closed the list
    // and left the button open to touch, or the list could not be opened a second time.
    screen->SetActive(false);
    screen->SetActive(true);
    EXPECT_FALSE(screen->FindBelow("panelChatSelect")->IsSelfActive());
    EXPECT_TRUE(button->touch);
}

TEST_F(Match, TheCompactBoardShowsTheLastFrames) {
    // Throws so far, the first cell's frame, its total, and the throws in the last cell.
    struct Case {
        std::vector<int> throws;
        const char *     first, *total, *last;
    };
    // Twelve strikes fill ten frames, the last holding three throws. Five cells show frames 6 to
    // 10, and frame 6 stands at 6 * 30 = 180. In the middle case the thirteenth throw opens frame
    // 7, so the cells show 3 to 7, and frame 3 stands at 2 + 4 + 6 = 12.
    const std::vector<int> twelve(12, 10);
    for (const Case& one : {Case{{3, 4}, "1", "7", ""}, Case{{1, 1, 2, 2, 3, 3, 4, 4, 5, 0, 6, 0, 7}, "3", "12", "7"},
                            Case{twelve, "6", "180", "XXX"}}) {
        BowlingPlayer& me    = Me();
        auto&          board = me.ScoreBoard();
        board.InitGame(10);
        for (const int pins : one.throws) {
            // A frame is opened before the first throw and after each complete one; otherwise the
            // throw joins the current frame. The last two of twelve strikes must therefore find
            // the tenth frame still incomplete.
            if (board.CurrentFrame() == 0 || board.IsFrameComplete()) me.PlayFrame(10);
            me.EndRound(pins, false);
        }
        BowlingGameSystem::Instance()->SetLastRoundInfo(&me);
        const auto panel = Prefabs().panelScore3Line();
        panel->Init();
        panel->In();
        const Object& grid = *panel->Owner()->FindBelow("uiGrid");

        std::vector<const Object*> cells;
        for (const Object* cell : grid.Children())
            if (cell->IsActive()) cells.push_back(cell);
        ASSERT_EQ(cells.size(), 5U);
        EXPECT_EQ(TextOf(*cells[0], "labelFrameNumber"), one.first);
        EXPECT_EQ(TextOf(*cells[0], "labelScore"), one.total);
        // Slots are read in order, an active strike sprite giving an X and a label its text.
        // Either part may be missing from a slot. Label text counts even if hidden, so "XXX" also
        // demands empty labels beside the strikes.
        std::string last;
        for (const char slot : {'0', '1', '2'}) {
            Object& cell = const_cast<Object&>(*cells[4]);
            if (const Object* strike = cell.FindBelow(std::string("strikes") + slot); strike && strike->IsActive()) last += 'X';
            if (const Object* label = cell.FindBelow(std::string("labelPinFallCounts") + slot))
                last += label->Get<Label>()->Text();
        }
        EXPECT_EQ(last, one.last);
    }
}

TEST_F(Match, ABetterPlaceAmongTheBestOfTheLeagueIsNewsOnce) {
    struct Climb {
        int  before, now, leagueBefore;
        bool isNews;
    };
    AccountManager::Instance()->SetOldInstaller();
    // Only 5 to 2 within league 1 is news. Reaching 4 is not enough, staying at 2 or falling from
    // 1 to 2 is no climb, 0 gives no earlier place to climb from, and 5 in league 2 does not
    // compare with 2 in league 1.
    for (const Climb& one :
         {Climb{5, 2, 1, true}, {9, 4, 1, false}, {2, 2, 1, false}, {1, 2, 1, false}, {0, 1, 1, false}, {5, 2, 2, false}}) {
        RankManager& ranks = *RankManager::Instance();
        ranks.SetMyInfo({.Type = RankingType::League, .Ranking = one.before, .i32MainLeagueID = one.leagueBefore}, 0);
        ranks.SetMyInfo({.Type = RankingType::League, .Ranking = one.now, .i32MainLeagueID = 1}, 0);
        // The second opening runs on the same record and must stay silent.
        for (const bool isFirst : {true, false}) {
            AfterGamePopups::OpenAll();
            EXPECT_EQ(IsShown("PanelPopupGrandmasterRankup"), one.isNews && isFirst) << one.before << " to " << one.now;
            UIPopupPanelManager::CloseAll();
        }
    }

    // What comes with a new level waits until he bears more, when there is another record.
    RankManager& ranks = *RankManager::Instance();
    for (const int place : {7, 3}) ranks.SetMyInfo({.Type = RankingType::League, .Ranking = place}, 0);
    Patience::Spend(Patience::Level);
    AfterGamePopups::OpenAll();
    EXPECT_FALSE(IsShown("PanelPopupGrandmasterRankup"));
    // The place is still 3 and only the score differs, yet the popup must name 7th: the held back
    // climb keeps its old place through a record that repeats the new one.
    ranks.SetMyInfo({.Type = RankingType::League, .Score = 1, .Ranking = 3}, 0);
    Patience::Follow(CommonDefine::Phase::Title);
    AfterGamePopups::OpenAll();
    ASSERT_TRUE(IsShown("PanelPopupGrandmasterRankup"));
    EXPECT_EQ(FindObject("labelPrevRank")->Get<Label>()->Text(), "7th");
    UIPopupPanelManager::CloseAll();
}

TEST_F(Match, WhoIsTakenAwayFromAChampionsCelebrationFindsNoBackButtonElsewhere) {
    TournamentManager::Instance()->ResultrRoundType = ETOURNAMENT_MATCH_TYPE::Final;
    Prefabs().panelTournamentResult()->In();
    Prefabs().panelTournamentResult()->OutNow();
    Prefabs().panelBtnBack()->In();
    Prefabs().panelBtnBack()->ShowButton(false);
    // The wait gives anything the closed celebration had left to run time to act; the hidden
    // button must stay hidden.
    RunFor(5);
    EXPECT_FALSE(Prefabs().panelBtnBack()->Owner()->FindBelow("btnBack")->IsSelfActive());
}

TEST(TopBar, ShowsTheFirstThreeRewards) {
    Object* slots = Template::Parse(R"(<object class="PanelGameTopSingleReward">
        <object name="spriteChip0"/> <object name="spriteChip1"/> <object name="spriteChip2"/>
        <object name="spriteCash0"/> <object name="spriteCash1"/> <object name="spriteCash2"/>
        <object name="spriteTicket0"/> <object name="spriteTicket1"/> <object name="spriteTicket2"/>
        <object name="spriteItem0"/> <object name="spriteItem1"/> <object name="spriteItem2"/>
        <label name="labelAmount0"/> <label name="labelAmount1"/> <label name="labelAmount2"/> </object>)",
                                    "slots")
                        ->Copy();
    // Names come in the order of the template's children, not of the rewards. The number in a name
    // is the reward's position: cash first gives spriteCash0, chips second spriteChip1, and the
    // fourth and fifth rewards show nothing.
    const auto shown = [&](std::vector<RankingRewardInfo> rewards) {
        slots->Get<PanelGameTopSingleReward>()->Show(rewards);
        std::string names;
        for (const Object* part : slots->Children())
            if (part->IsSelfActive()) names += part->Name() + " ";
        return names;
    };
    RankingRewardInfo chips, cash, ticket;
    chips.rewardType  = RewardType::Chip;
    cash.rewardType   = RewardType::Cash;
    ticket.rewardType = RewardType::Ticket;
    EXPECT_EQ(shown({cash, chips, ticket, chips, chips}),
              "spriteChip1 spriteCash0 spriteTicket2 labelAmount0 labelAmount1 labelAmount2 ");
    // The same object is used again, so this also checks that parts of the earlier, longer list
    // are hidden.
    EXPECT_EQ(shown({chips}), "spriteChip0 labelAmount0 ");
    // There is no fixture here, so the test resets the engine itself.
    ResetEngine();
}

}  // namespace
}  // namespace bowling
