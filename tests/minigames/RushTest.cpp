/*
 * Plays the rush minigame in a running engine and reads off what happens to the ball. The fixture
 * switches the game mode, wakes the lane controller and the ball, and Start() then sets the speed,
 * hands the crash callback to the run and lets the ball roll. After that a test puts things in the
 * way, lets frames pass and compares positions, velocities, crashes, pins and chips with what it
 * noted before. The crash count belongs to the fixture and grows through a whole test, so checks
 * take differences or know the running total. The score test at the end needs no lane, only the
 * tables.
 */
#include "GameTest.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Modes.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/loop/Time.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "minigames/rush/MinigameRolltheBallLane.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "simulation/ball/BowlingBall.h"
#include "ui/PrefabManager.h"

namespace bowling {
namespace {

/// The lane and the ball alone. Unless the tables are read, nothing lies there.
class RushTest : public GameTest {
protected:
    // The mode is changed before the controller and the ball are fetched. BeginRush comes last,
    // when the ball has its model.
    void SetUp() override {
        DownloadAssetManager::Instance()->Preload();
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::MinigameRolltheBall);
        run = Prefabs().minigameRolltheBallLaneController();
        run->SetActive(true);
        ball = Prefabs().bowlingBall();
        ball->AddBallAsset("Ball_1")->SetActive(true);
        body = ball->Owner()->Get<Body>();
        ball->BeginRush();
    }
    void TearDown() override {
        // The game manager outlives the test, so the mode is put back for whichever test comes
        // next.
        GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::OneOnOne);
        GameTest::TearDown();
    }

    // Bound into the run by Start(). It only counts, so one run can go through many crashes.
    void OnCrash() { ++crashes; }

    /// In units a second.
    void Start(float speed = 9) {
        // The setting is a percentage of 9 units a second, written as text: 18 becomes "200" and
        // 36 becomes "400". Rounding keeps a float error from turning 200 into 199. It has to be
        // written before run->Set, which begins the run.
        const std::string factor = std::to_string(std::lround(speed / 9 * 100));
        ShardConfigInfo::Instance()->SetValue("br_ball_start_speed", factor);
        run->Set({}, Bind<&RushTest::OnCrash>(this), {}, {});
        Roll();
    }
    // Puts the ball back on the lane without beginning a new run, so the callback stays bound and
    // the crash count goes on. Tests call it again after a crash.
    void Roll() {
        ball->Reset(false);
        ball->Replay();
        ball->StartBall({}, {});
        RunFor(0.3f);  // until it lies on the lane
    }
    // Shifts the ball sideways only and keeps its height and its place along the lane. The
    // velocity is cleared so that no drift from before carries it away from x.
    void MoveBall(float x) {
        const Vec3 place = ball->Owner()->Position();
        ball->Owner()->SetPosition({x, place.y, place.z});
        body->SetVelocity({});
    }

    Ref<MinigameRolltheBallLaneController> run;
    Ref<BowlingBall>                       ball;
    Ref<Body>                              body;
    int                                    crashes = 0;
};

/// Each thing comes at the ball's middle, and so that it just touches its edge.
TEST_F(RushTest, WhatLiesThereStopsTheBallOrHelpsItAtAnySpeed) {
    // What is expected of each thing: Stops is one crash, Aside a sideways speed above 1.5, Up a
    // height above 0.6, Pins a larger pin count and Chip exactly 10 chips more. Passes does none
    // of these, but its sideways speed is left open.
    enum What { Stops, Aside, Up, Pins, Chip, Passes };
    struct Thing {
        int   id;
        float middle, edge;  // of the ball, from the place in which the thing stands
        What  what;
    };
    constexpr Thing things[] = {
        {1, 0, 0.33f, Stops},      {2, 0, 0.4f, Up},          {3, -0.4f, 0.33f, Stops}, {4, 0, 0.4f, Up},
        {5, -0.2f, 0.6f, Stops},   {6, 0.02f, 0.3f, Aside},   {7, -0.2f, 0.33f, Stops}, {8, -0.2f, 0.2f, Stops},
        {9, 0.2f, 0.25f, Passes},  {10, -0.2f, 0.32f, Stops}, {11, 0, 0.33f, Stops},    {12, -0.18f, 0.2f, Aside},
        {13, 0.45f, 0.75f, Stops}, {201, 0, 0.3f, Pins},      {202, 0, 0.3f, Chip},     {203, -0.2f, -0.5f, Pins}};
    // A faster ball covers more way in each frame and could slip through something thin, so every
    // thing is met at the normal speed, at twice and at four times that.
    for (const float speed : {9.f, 18.f, 36.f}) {
        Start(speed);
        for (const Thing& thing : things)
            for (const float side : {thing.middle, thing.edge}) {
                SCOPED_TRACE(testing::Message()
                             << "thing " << thing.id << " at " << speed << ", the ball " << side << " beside it");
                // The thing before may have ended the roll, so each one gets a ball that has been
                // started anew.
                Roll();
                Object*     hurdle = HurdleSetManager::Instance()->LoadMinigameRolltheBallHurdleSet(thing.id, {});
                const Vec3  start  = ball->Owner()->Position();
                // The thing stands on the side away from the ball, which keeps the ball near the
                // middle of the lane. For thing 13 with side 0.75 it stands at -0.2 and the ball
                // at 0.55; for thing 3 with side -0.4 it stands at 0.2 and the ball at -0.2.
                const float x      = side > 0 ? -0.2f : 0.2f;
                hurdle->SetParent(run->Lanes()[0]->Owner());
                // Forwards is towards negative z. The thing is hung on the active piece that
                // begins before the spot five units ahead and ends behind it, so that it goes
                // where that piece goes. The first piece is only the fallback.
                for (const auto& lane : run->Lanes())
                    if (lane->IsActive() && lane->Owner()->Position().z > start.z - 5 && lane->NextLanePosition().z < start.z - 5)
                        hurdle->SetParent(lane->Owner());
                hurdle->SetPosition({x, 0, start.z - 5});
                hurdle->SetActive(true);
                // Some of the stopping things move. They are halted at a quarter of their clip, so
                // the ball meets them in the same pose at each speed.
                if (auto* clips = hurdle->GetBelow<ClipPlayer>(); clips && thing.what == Stops) {
                    const ClipState moves = *clips->At(0);
                    clips->Stop();
                    clips->Sample(moves.name, moves.Length() / 4);  // half way across
                }
                MoveBall(x + side);
                const int before = crashes, pins = run->GetPins(), chips = run->GetChips();
                float     highest = 0, aside = 0;
                // Long enough for five units and 0.2 s more: about 0.76 s at speed 9 and 0.34 s at
                // 36. Height and sideways speed are gathered in each frame, because both may be
                // over by the end.
                for (const float end = Time::Now() + 5 / speed + 0.2f; Time::Now() < end; RunFrames(1)) {
                    highest = std::max(highest, ball->Owner()->Position().y);
                    aside   = std::max(aside, std::fabs(body->Velocity().x));
                }
                // The bool counts as 0 or 1, so a stopping thing must report exactly one crash and
                // the others none.
                EXPECT_EQ(crashes - before, thing.what == Stops);
                EXPECT_EQ(run->GetPins() > pins, thing.what == Pins);
                EXPECT_EQ(run->GetChips() - chips, thing.what == Chip ? 10 : 0);
                EXPECT_EQ(highest > 0.6f, thing.what == Up) << highest;
                EXPECT_TRUE(thing.what == Passes || (aside > 1.5f) == (thing.what == Aside)) << aside;
                if (thing.what == Stops) {
                    // Two seconds after the crash the ball must still lie on the near side of the
                    // wall and at most three units behind its start.
                    RunFor(2);
                    const float z = ball->Owner()->Position().z;
                    EXPECT_GT(z, hurdle->Position().z) << "it lies behind the wall";
                    EXPECT_LT(z, start.z + 3) << "it has left the picture";
                }
                // Otherwise it would still stand there when the next thing is tried.
                hurdle->Destroy();
            }
    }
}

// Pieces are used again by hiding and showing them, so switching one on has to put its pins back.
// The pin is knocked away, the row goes off and on, and the pin must stand within 0.01 of its
// first place.
TEST_F(RushTest, APinThatHasFlownOffStandsAgainWhenItsPieceComesBack) {
    Start();
    Object* row = HurdleSetManager::Instance()->LoadMinigameRolltheBallHurdleSet(201, {});
    row->SetPosition({0, 0, -40});
    row->SetActive(true);
    Body&      pin   = *row->GetBelow<Body>();
    const Vec3 place = pin.Owner()->Position();
    // The pin is released by hand, so that the push can move it without a ball.
    pin.freeze       = Freeze::None;
    pin.Push({0, 5, -20});
    RunFor(0.5f);
    // If the pin had hardly moved, the check at the end would prove nothing.
    ASSERT_GT(Distance(pin.Owner()->Position(), place), 1);
    row->SetActive(false);
    row->SetActive(true);
    RunFor(0.5f);
    EXPECT_LT(Distance(pin.Owner()->Position(), place), 0.01f);
}

// Start() has already used 0.3 s. So the speed is still 9 after 9.3 s and 11.7 after 10.3 s. The
// arrow comes at 19.3 s, still holds 2.5 s later and is over after 3.5 s, when the speed is 14.4,
// the step reached meanwhile. A hundred seconds on, the lane itself runs at 36, as fast as the
// arrow made it.
TEST_F(RushTest, TheLaneGrowsFasterAndAnArrowDrivesItForAWhile) {
    Start();
    RunFor(9);
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 9);
    RunFor(1);
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 9 * 1.3f);
    EXPECT_NEAR(run->Speed().Steering(), 2.33f, 0.001f);
    RunFor(9);
    run->SpeedUp();
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 36);
    EXPECT_FLOAT_EQ(run->GetBallSoundRatio(), 0.8f);
    RunFor(2.5f);
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 36) << "also when the lane has become faster meanwhile";
    RunFor(1);
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 9 * 1.6f);
    RunFor(100);
    EXPECT_FLOAT_EQ(run->MoveSpeed(), 36);
    EXPECT_FLOAT_EQ(run->Speed().Steering(), 5);
}

// At four times the normal speed the pieces change places often. LayoutAt gives 0 where no piece
// lies, so in each frame there must be one under the ball and one at -60, and the joints must not
// lift the ball.
TEST_F(RushTest, ThreePiecesMakeALaneWithoutEnd) {
    Start(36);
    // Taken after Start() has rolled for 0.3 s, which is why the distance check adds them again.
    const float begin = Time::Now(), height = ball->Owner()->Position().y;
    for (int i = 0; i < 600; ++i) {
        RunFrames(1);
        ASSERT_NE(run->LayoutAt(ball->Owner()->Position().z), 0);
        ASSERT_NE(run->LayoutAt(-60), 0) << "the lane ends before the player's eyes";
        ASSERT_NEAR(ball->Owner()->Position().y, height, 0.001f);
    }
    EXPECT_NEAR(run->GetDistance(), 36 * (Time::Now() - begin + 0.3f), 8) << "each piece loses a part of a metre";
}

// The course hands out one range of sets for each piece. The first four begin at 1, 2, 3 and 4;
// after 104 calls the table is used up, and its last line, 15 to 24, is repeated.
TEST_F(RushTest, TheTablesSayWhatComesAndWhere) {
    RolltheBallHurdleInfoManager::Instance()->Load();
    RushCourse       course;
    std::vector<int> order;
    for (int i = 0; i < 4; ++i) order.push_back(course.Next().first);
    EXPECT_EQ(order, (std::vector{1, 2, 3, 4}));
    for (int i = 0; i < 100; ++i) course.Next();
    const auto last = course.Next();
    EXPECT_EQ(std::pair(last.first, last.last), std::pair(15, 24)) << "the last line goes on for ever";

    // Begun only after the tables are read, since the pieces take their things from them.
    Start();
    std::vector<Vec3> places;
    for (const auto& hurdle : run->Lanes()[0]->Hurdles()) places.push_back(hurdle->LocalPosition());
    // The checks below read the first and the fifth place.
    ASSERT_GT(places.size(), 4u);
    // With six places to a row, counted from 1, 27 is 4 * 6 + 3.
    EXPECT_LT((places[0] - Vec3(0.2f, 0, -6)).Length(), 1e-5f) << "place 27: the third of the fifth row";
    EXPECT_LT((places[4] - Vec3(1, 0, -12)).Length(), 1e-5f);
}

// The free passage counts rolled time only. The first wall uses 0.5 s of the three; the loop rolls
// 3 * 0.9 s and pauses six seconds. That makes 3.2 s of rolling, so the second wall stops the
// ball.
TEST_F(RushTest, APauseInAJumpTakesNothingAndAContinueIsSafeForThreeSecondsOfRolling) {
    Start();
    // Upwards and sideways at once, so the pause falls into a jump and has both parts of the
    // velocity to give back.
    body->SetVelocity({0.5f, 9, 0});
    RunFor(0.1f);
    const Vec3 velocity = body->Velocity(), place = ball->Owner()->Position();
    ball->PauseStop();
    RunFor(1);
    EXPECT_EQ(ball->Owner()->Position(), place);
    ball->PauseStart();
    EXPECT_EQ(body->Velocity(), velocity);

    Roll();
    ball->PassThrough(3);
    // Puts a wall two units ahead, which speed 9 reaches in about 0.22 s, well within the half
    // second. It returns the crashes since the test began, hence first 0 and then 1.
    const auto meetWall = [&] {
        Object* wall = HurdleSetManager::Instance()->LoadMinigameRolltheBallHurdleSet(5, {});
        wall->SetParent(run->Lanes()[0]->Owner());
        wall->SetPosition(Vec3(0.2f, 0, ball->Owner()->Position().z - 2));
        RunFor(0.5f);
        wall->Destroy();
        return crashes;
    };
    EXPECT_EQ(meetWall(), 0);
    EXPECT_NEAR(ball->Owner()->Position().y, 0.23f, 0.02f);
    for (int i = 0; i < 3; ++i) {  // who pauses again and again is no longer safe for it
        ball->PauseStop();
        RunFor(2);
        ball->PauseStart();
        RunFor(0.9f);
    }
    EXPECT_EQ(meetWall(), 1);
}

// A hundred metres give 187 points, not ten times the 19 of ten metres, so points of single
// stretches must not be added up. Most() tells the furthest a run can come within a time and a
// distance.
TEST(RushScoreTest, CountsTheWayAndCutsWhatNobodyCanReach) {
    for (const auto& [metres, points] : {std::pair(0, 0), {10, 19}, {100, 187}}) EXPECT_EQ(RushScore::OfDistance(metres), points);
    Files::UseScratchFolders();
    RolltheBallHurdleInfoManager::Instance()->Load();
    // Farther than a run gets in a minute, so that only the time limits the result.
    constexpr int AllTheWay = 1 << 30;
    const auto    minute    = RushScore::Most(60, AllTheWay);
    EXPECT_NEAR(minute.distance, 1050, 30);
    EXPECT_GT(minute.pins, 100);
    EXPECT_LT(RushScore::Most(5, AllTheWay).distance, 60);
    EXPECT_EQ(RushScore::Most(0, AllTheWay).distance, 0);
    // An hour for the way of one minute: the distance is cut to that way, and pins and chips must
    // stay close to those of the minute.
    const auto waited = RushScore::Most(3600, minute.distance);  // who waits has come no farther
    EXPECT_EQ(waited.distance, minute.distance);
    EXPECT_NEAR(waited.pins, minute.pins, 20);
    EXPECT_NEAR(waited.chips, minute.chips, 3);
}

}  // namespace
}  // namespace bowling
