/*
 * Throws balls with simulated touches or direct forces and checks the whole course of a throw:
 * swing, roll, end, sounds, obstacles and camera. Begin fetches the lane's objects for a mode and
 * frame rate and can be called again in the middle of a test. Swipe goes through the hand and the
 * arm, Push starts the ball without them, and Meet puts an obstacle in its way. The ball rolls
 * towards negative z, the right of the screen is negative x, and a force of 50 gives a speed of 1.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/define/Modes.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "match/top/PanelPopupPauseWarning.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/paths/BowlingNetworkObject.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/throw/BowlingBallController.h"
#include "simulation/throw/DragHelper.h"
#include "simulation/throw/InputHelper.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;
using Effect = CommonDefine::eNewHurdleEffectType;

namespace {

/// The lane with everything that takes part in a throw.
class ThrowTest : public testing::Test {
protected:
    void SetUp() override { Begin(GameMode::OffLineGame); }
    // Waits up to two seconds for a simulated swipe that may still be under way before the engine
    // is cleared. Begin calls this too, so it also runs before the first setup and between two
    // throws of one test.
    void TearDown() override {
        RunUntil([] { return !Input::IsBusy(); }, 2);
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        Input::SetAcceleration({});
        ResetEngine();
    }

    void Begin(GameMode mode, float frameRate = 50) {
        TearDown();
        SetFrameLength(1 / frameRate);
        // The mode is set before the prefabs are fetched, and the references are taken anew
        // because the earlier ones belong to the scene that was cleared.
        GameManager::Instance()->ChangeGameMode(mode);
        PrefabManager& things = *PrefabManager::Instance();
        rail                  = things.bowlingRail();
        arm                   = things.bowlingBallController();
        camera                = things.bowlingCamera();
        ball                  = arm->m_bowlingBall;
        body                  = ball->Owner()->Get<Body>();
        ball->AddBallAsset("Ball_1")->SetActive(true);
        ball->Reset(false);
        ball->IsBallControll = true;
        arm->Control(false);
        camera->StartRound(true);
        RunFrames(1);
    }
    /// At full swing, and so far to the side at the end.
    void Swipe(float side = 0) {
        // Back by 120 pixels, then forward by 420: the first part swings the arm behind, the
        // second throws.
        const Vec2 way[] = {{320, 400}, {320, 280}, {320 + side, 700}};
        Input::Swipe(way, 0.4f);
        // ASSERT leaves just this helper when the ball does not start; the test goes on with the
        // failure noted.
        ASSERT_TRUE(RunUntil([&] { return ball->IsStart(); }, 2));
    }
    bool RollTo(float z) {
        return RunUntil([&] { return ball->_position().z < z; }, 5);
    }
    /// From the middle of the lane, without a hand.
    void Push(float speed = 18) {
        ball->SetPosition({0, 0.23f, -2});
        // The force is 50 times the speed: 18 gives 900.
        ball->StartBall({0, 0, -speed * 50}, {});
        RunFrames(2);
    }
    /// An obstacle on the lane around z = -10 that the ball rolls into at once.
    NewHurdleBase* Meet(Effect effect, std::array<float, 3> values, std::array<float, 3> times = {}) {
        Object* object = Object::Create("hurdle");
        object->SetTag("NewHurdle");
        object->SetPosition({0, 0, -10});
        auto* box        = object->Add<BoxCollider>();
        box->size        = {2, 2, 1};
        box->kind        = ColliderKind::Trigger;
        auto* hurdle     = object->Add<NewHurdleBase>();
        auto  info       = std::make_shared<NewHurdleInfo>();
        info->EffectType = static_cast<uint8_t>(effect), info->EffectValue = values, info->EffectTime = times;
        hurdle->SetData(3, info);
        Push();
        // The near face lies at z = -9.5. At 18 units a second a frame is 0.36 long, so the ball
        // stops being watched between -9.3 and about -9.66, where it already touches the box.
        EXPECT_TRUE(RollTo(-9.3f));
        return hurdle;
    }
    /// What one push of the tilt to the right does to the speed that way.
    float Tilt(float force = 10) {
        const float before = body->Velocity().x;
        ball->AddTiltForce(force);
        RunFrames(1);
        // Counted positive towards negative x. At 50 frames a second a force of 10 gives 0.2 when
        // nothing interferes.
        return before - body->Velocity().x;
    }

    Ref<BowlingRail>           rail;
    Ref<BowlingBallController> arm;
    Ref<BowlingCamera>         camera;
    Ref<BowlingBall>           ball;
    Ref<Body>                  body;
};

// ---- the hand ------------------------------------------------------------------------------------------------------

TEST_F(ThrowTest, AStrokeIsTheLastStraightMovingPart) {
    DragHelper& drag = *DragHelper::Instance();
    // Runs one frame for each place, so that every step is seen on its own.
    const auto  move = [](std::initializer_list<Vec2> way) {
        for (const Vec2 place : way) Input::Move(place), RunFrames(1);
    };
    Input::Down({300, 300});
    RunFrames(1);
    EXPECT_TRUE(drag.IsDragStarted());
    move({{300, 260}, {300, 200}, {310, 180}});  // the last one is too short to count
    // The stroke runs from 300 down to 200. The step to (310, 180) is some 22 long and leaves it
    // as it was.
    EXPECT_EQ(drag.CurrentDragVector(), Vec3(0, -100));
    move({{300, 250}});  // back up
    EXPECT_TRUE(drag.IsDragStarted() && drag.IsDraged());
    // The turn moves the finished stroke to LastDragVector and starts an empty one at (300, 250).
    EXPECT_EQ(drag.LastDragVector(), Vec3(0, -100));
    EXPECT_EQ(drag.CurrentDragVector(), Vec3());
    move({{330, 340}, {340, 400}});
    // This is (340, 400) less the turning point (300, 250); CurrentDragVector02 holds the latest
    // step alone.
    EXPECT_EQ(drag.CurrentDragVector(), Vec3(40, 150));
    EXPECT_EQ(drag.CurrentDragVector02(), InputHelper::ToScreen01({10, 60}));
    RunFor(0.2f);  // a rest
    EXPECT_EQ(drag.CurrentDragVector(), Vec3());
    Input::Up();
    RunFrames(2);
    EXPECT_FALSE(drag.IsDraging() || InputHelper::IsPress());
}

TEST_F(ThrowTest, ForceAndDirectionComeFromTheSwing) {
    struct Case {
        const char*       what;
        std::vector<Vec2> way;
        float             force, side;  // of the force; x by z
    };
    // A thousandth of the screen height stands for one degree of the arm, which is 0.96 pixels on
    // a screen 960 high.
    const float height = Input::ScreenSize().y, degree = height / 1000;
    const auto  at = [&](float degrees, float x = 320) { return Vec2{x, 400 + degrees * degree}; };  // the hanging arm is at 0
    // The expected force is 750 plus up to 250 for the swing, with 95 as the full one. A last
    // swing back to 60 counts as 75 and none at all as 15, which gives about 947 and 789. The side
    // is a tenth of the sideways way by the forward way: 0.1 * 300 / 283.2 = 0.106 on a screen 960
    // high.
    for (const Case& one : std::vector<Case>{
             {"full swing", {at(0), at(-95), at(200)}, 1000, 0},
             {"the last swing counts", {at(0), at(-80), at(-40), at(-60), at(200)}, 750 + 250 * 75 / 95.f, 0},
             {"no swing", {at(0), at(200)}, 750 + 250 * 15 / 95.f, 0},
             {"to the right", {at(0), at(-95), at(200, 620)}, 1000, 0.1f * 300 / (295 * degree)},
         }) {
        arm->Stop();  // each swing starts afresh, whatever the one before was
        arm->Control(false);
        RunFrames(1);
        Input::Down(one.way.front());
        for (const Vec2 place : one.way) Input::Move(place);
        // The place where the hand turns gives the new stroke no length yet, so another fifth of
        // the last way is added in the same direction before the finger lifts.
        Input::Move(one.way.back() + (one.way.back() - one.way[one.way.size() - 2]) * 0.2f);  // the turn begins a new stroke
        Input::Up();
        ASSERT_TRUE(RunUntil([&] { return ball->IsStart(); }, 3)) << one.what;
        RunFrames(1);
        const Vec3 velocity = body->Velocity();
        EXPECT_NEAR(std::hypot(velocity.x, velocity.z) * 50, one.force, 12) << one.what;
        EXPECT_NEAR(velocity.x / velocity.z, one.side, 0.02f) << one.what;
    }
}

TEST_F(ThrowTest, AHandThatLetsGoBeforeTheFrontKeepsTheBall) {
    Input::Down({320, 400});
    Input::Move({320, 350});
    Input::Up();
    RunFor(0.2f);
    EXPECT_EQ(arm->CurrentState(), BowlingBallController::State::Ready);
    const float angle = arm->Owner()->Euler().x;
    // Angles behind the vertical wrap round below 360, so more than 300 means less than 60 degrees
    // back.
    EXPECT_GT(angle, 300) << "it stays behind";
    Input::Down({100, 700});
    RunFor(0.1f);
    EXPECT_NEAR(arm->Owner()->Euler().x, angle, 0.01f) << "and is taken up from there";
    EXPECT_FALSE(ball->IsStart());
}

TEST_F(ThrowTest, OnlyTheFingerThatHoldsTheBallThrowsIt) {
    Input::Down({320, 400});
    Input::Down({400, 700}, 1);
    RunFor(0.1f);
    Input::Up();
    RunFor(0.2f);
    EXPECT_FALSE(ball->IsStart()) << "the other one rests";
    Input::Up(1);
    RunFor(0.1f);
    Input::Tap({320, 400});
    Input::Tap({320, 700});
    RunFor(0.2f);
    EXPECT_FALSE(ball->IsStart()) << "two touches, one right after the other";

    Input::Down({320, 400});
    RunFrames(1);
    UIPopupPanelManager::PlayPopup(Prefabs().panelPopupPauseWarning());
    for (const float height : {500.f, 600.f, 700.f}) Input::Move({320, height});
    Input::Up();
    RunFor(0.3f);
    EXPECT_FALSE(ball->IsStart()) << "the pause lies over the lane";
    UIPopupPanelManager::CloseAll();
    // Swipe asserts the start itself, so this shows that the lane takes touches again once the
    // popup is gone.
    Swipe();
}

TEST_F(ThrowTest, AHandThatMovesTheBallAsideKeepsIt) {
    // 200 pixels aside but just 30 forward: the arm moves along to the right without throwing, and
    // a proper swing must still work after it.
    Input::Swipe({320, 400}, {520, 430}, 0.2f);
    RunFor(0.4f);
    EXPECT_FALSE(ball->IsStart());
    EXPECT_LT(arm->_position().x, -0.2f);
    Swipe();
}

// ---- on the way ----------------------------------------------------------------------------------------------------

TEST_F(ThrowTest, TakesTheSameCourseAtAnyFrameRate) {
    std::vector<Vec3> course;
    // The rate of 50 comes first and fills course; the other two are held against it at z = -6,
    // -14, -22 and -30.
    for (const float rate : {50.f, 20.f, 120.f}) {
        Begin(GameMode::OffLineGame, rate);
        Swipe(120);
        // Set after the ball has started, so the tilt acts while it rolls; TearDown clears it
        // before the next rate.
        Input::SetAcceleration({0.35f, 0, 0});
        for (int i = 0; i < 4; ++i) {
            ASSERT_TRUE(RollTo(-8.f * static_cast<float>(i) - 6));
            // Where it is when it crosses the line, not when the frame ends.
            const Vec3 place = ball->_position(), way = body->Velocity();
            // Goes back along the speed to the line. At z = -6.3 with a speed of -18, the line at
            // -6 was passed 0.3 / 18 = 0.017 seconds ago. Without this the places would differ by
            // up to a frame's way, 0.9 at that speed and 20 frames a second, far more than the
            // 0.03 allowed.
            const Vec3 there = place - way * ((place.z + 8.f * static_cast<float>(i) + 6) / way.z);
            if (rate == 50)
                course.push_back(there);
            else
                EXPECT_LT(Distance(there, course[static_cast<size_t>(i)]), 0.03f) << rate << " at " << there.z;
        }
    }
    EXPECT_LT(course.back().x, -0.4f) << "it hooks to the right of the screen";
}

TEST_F(ThrowTest, EndsByTheStopRule) {
    for (const GameMode mode : {GameMode::OffLineGame, GameMode::OfflineSaga}) {
        Begin(mode);
        const auto rack = Prefabs().bowlingPins();
        rack->SetPinSet(0);
        rack->SetPin(1);
        Swipe();
        ASSERT_TRUE(RunUntil([&] { return ball->IsCollisionPin(); }, 4));
        // Both modes reach the first pin, but in the saga the throw is still going on and has
        // three more seconds to end.
        EXPECT_EQ(ball->IsProcessed(), mode == GameMode::OffLineGame) << "the first pin ends a classic throw";
        EXPECT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 3));
        RunFor(2);
        rack->UpdatePins();
        EXPECT_GE(rack->FallCount(), 1);
    }

    Begin(GameMode::OffLineGame);
    // With this item the ball still reports the gutter, but the result does not count it as one.
    ball->OnNoGutterItem();
    ball->SetPosition({1.3f, 0.23f, -2});
    ball->StartBall({0, 0, -800}, {});
    EXPECT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 4)) << "in the pit";
    EXPECT_TRUE(ball->IsGutter() && !ball->IsResultGutter());

    // Throws that go wrong: off the side, backwards, slowly and not at all. Each must end by
    // itself within six seconds.
    for (const Vec3 force : {Vec3(800, 100, 0), Vec3(0, 0, 900), Vec3(0, 0, -20), Vec3(0, 0, -150), Vec3()}) {
        Begin(GameMode::OffLineGame);
        ball->StartBall(force, {});
        EXPECT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 6)) << force.x << " " << force.y << " " << force.z;
    }
}

TEST_F(ThrowTest, AGutterBehindThePinsIsNone) {
    const auto rack = Prefabs().bowlingPins();
    rack->SetPinSet(0), rack->SetPin(1);
    for (const bool hitsPins : {false, true}) {
        ball->Reset(false);
        // Two frames in the place of a pin make the ball count as having hit the pins before it is
        // put into the gutter. The Reset above clears what the round before left behind.
        if (hitsPins) ball->SetPosition(rack->Pins()[6]->_position()), RunFrames(2);
        ball->SetPosition({1.385f, 0.05f, -40.5f});
        RunFrames(2);
        EXPECT_EQ(ball->IsGutter(), !hitsPins);
    }
}

TEST_F(ThrowTest, BumpersKeepTheBallOnTheLane) {
    rail->PlayGutterDefence();
    ball->SetPosition({0, 0.23f, -2});
    ball->StartBall({-150, 0, -800}, {});
    float farthest = 0;
    // The comma first lowers farthest and then yields the condition, so the smallest x of all
    // checks is kept.
    RunUntil([&] { return farthest = std::min(farthest, ball->_position().x), ball->_position().z < -35; }, 4);
    EXPECT_LT(farthest, -0.8f);
    EXPECT_GT(body->Velocity().x, 0.5f) << "it came back";
    EXPECT_FALSE(ball->IsProcessed() || ball->IsGutter());
}

TEST_F(ThrowTest, GoesOnAfterAPause) {
    Push();
    ASSERT_TRUE(RollTo(-10));
    const Vec3 velocity = body->Velocity();
    const auto isHeard  = [] { return AudioManager::Instance()->IsPlaying(Sound::Load("sound/ball/roll")); };
    EXPECT_TRUE(isHeard());
    ball->PauseStop();
    RunFor(3);
    EXPECT_TRUE(ball->IsInProcess() && !isHeard());
    EXPECT_NEAR(ball->_position().z, -10, 0.5f);
    ball->PauseStart();
    EXPECT_EQ(body->Velocity(), velocity);
    RunFrames(1);
    EXPECT_TRUE(ball->IsRoll() && !ball->IsCollisionHurdle() && isHeard());
}

TEST_F(ThrowTest, SplitsInTwoThatGoTheirWays) {
    Push();
    ball->OnSplitBall();
    const Object* other = arm->Owner()->Child("m_tfSubBallRoot");
    ASSERT_TRUE(other->IsActive()) << "the halves are made when nobody has prepared them";
    RunFor(0.1f);
    // Each half turns ten degrees from the straight way, so x by z is about 0.176 for one and
    // -0.176 for the other.
    const float away = std::tan(10 * DegToRad);
    EXPECT_NEAR(body->Velocity().x / -body->Velocity().z, away, 0.02f);
    EXPECT_NEAR(other->Get<Body>()->Velocity().x / -other->Get<Body>()->Velocity().z, -away, 0.02f);
    // While the ball is split, tilting has no effect; a free push would give 0.2.
    EXPECT_NEAR(Tilt(), 0, 0.02f);
    arm->Stop();
    EXPECT_FALSE(other->IsActive());
}

TEST_F(ThrowTest, SoundsLikeWhatItHits) {
    // Plays one throw that starts at x and returns the clips it caused, in order. The log is
    // emptied once the rack stands, so sounds of the setup do not count.
    const auto heard = [&](float x, bool hasPins) {
        Begin(GameMode::OffLineGame);
        const auto rack = Prefabs().bowlingPins();
        if (hasPins) rack->SetPinSet(0), rack->SetPin(1), rack->Reset(true);
        SoundDevice::TakeLog();
        ball->SetPosition({x, 0.4f, -1});
        ball->StartBall({0, 0, -900}, {});
        RunFor(3);
        std::string names;
        for (const auto& one : SoundDevice::TakeLog())
            if (one.clip != "hush" && one.clip != "knock" && one.clip != "cheer1" && one.clip != "applause")
                names += one.clip + " ";
        return names;
    };
    EXPECT_EQ(heard(0, true), "roll drop rack-hard ");
    EXPECT_EQ(heard(1.03f, true), "roll drop one-hard ");
    EXPECT_EQ(heard(0, false), "roll drop miss ");
    EXPECT_EQ(heard(1.4f, true), "gutter ");

    Begin(GameMode::OffLineGame);
    ball->SetPosition({0, 0.3f, -39.5f});
    ball->StartBall({0, 0, -100}, {});
    RunFor(0.2f);
    SoundDevice::TakeLog();
    arm->Stop();
    RunFrames(5);
    EXPECT_TRUE(SoundDevice::TakeLog().empty()) << "taken back from among the pins, it has missed nothing";
}

// ---- obstacles -----------------------------------------------------------------------------------------------------

TEST_F(ThrowTest, ObstaclesChangeTheWay) {
    Meet(Effect::WormHall, {});
    EXPECT_NEAR(ball->Speed(), 9, 0.2f) << "half as fast";
    EXPECT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 1)) << "and out of it at the end";
    RunFor(0.3f);
    EXPECT_LT(ball->Owner()->LocalScale().x, 0.1f) << "swallowed, not left standing behind it";

    for (const auto& [effect, sign] : {std::pair(Effect::Fan, 1.f), {Effect::Magnet, -1.f}}) {
        SetUp();
        Meet(effect, {3});
        EXPECT_NEAR(body->Velocity().x, 3 * sign, 0.1f);
    }

    SetUp();
    Meet(Effect::Dynamite, {});
    EXPECT_GT(body->Velocity().y, 5);
    EXPECT_GT(body->Velocity().z, 5) << "back from where it came";
    EXPECT_FALSE(ball->IsProcessed() && !ball->IsRoll());
    RunFor(0.22f);
    EXPECT_TRUE(ball->IsProcessed());

    SetUp();
    Meet(Effect::SpringTrap, {});
    EXPECT_NEAR(body->Velocity().Length(), 10, 0.5f);
    RunFor(0.3f);
    EXPECT_FALSE(ball->IsProcessed()) << "though it goes back";
    RunFor(0.12f);
    EXPECT_TRUE(ball->IsProcessed());
}

TEST_F(ThrowTest, TheRivalsBallSinksIntoTheHoleWhereItsWayEnds) {
    for (const float end : {-10.f, -20.f}) {
        SetUp();
        Object* hole = Object::Create("hole");
        hole->SetTag("NewHurdle");
        hole->SetPosition({0, 0, -10});
        hole->Add<BoxCollider>()->kind         = ColliderKind::Trigger;
        hole->Add<NewHurdleBase>()->EffectType = Effect::WormHall;
        ball->IsBallControll                   = false;
        auto* way                              = ball->Owner()->Get<BowlingNetworkObject>();
        way->View();
        // A point every 0.2 seconds, 2 units further on and held at end once reached: -10 after
        // one second, -20 after two. One way ends in the hole and the other passes over it; the
        // four seconds below outlast both.
        for (int i = 0; i < 12; ++i)
            way->SetNewTransform(0.2f * static_cast<float>(i), {0, 0.23f, std::max(-2.f * static_cast<float>(i), end)}, {});
        RunFor(4);
        EXPECT_EQ(ball->Owner()->LocalScale().x < 0.1f, end == -10) << "on its way to " << end;
    }
}

TEST_F(ThrowTest, AToadPullsTheBallIn) {
    Object* home = Object::Create("toad");
    home->SetPosition({0.8f, 0.5f, -12});
    Object* tongue = Object::Create("tongue", home);
    tongue->SetTag("NewHurdle");
    tongue->SetPosition({0, 0, -10});
    tongue->Add<BoxCollider>()->kind         = ColliderKind::Trigger;
    tongue->Add<NewHurdleBase>()->EffectType = Effect::Toad;
    Push();
    ASSERT_TRUE(RunUntil([&] { return ball->IsProcessed(); }, 2));
    RunFrames(2);
    // The goal is the parent's place, not that of the tongue, which the ball touched.
    EXPECT_LT(Distance(ball->_position(), home->Position()), 0.01f);
}

TEST_F(ThrowTest, ObstaclesChangeTheTilt) {
    constexpr float Plain = 0.2f;  // 10 for a fiftieth of a second
    struct Case {
        Effect effect;
        float  value, first, second;  // what the first two pushes do
    };
    for (const Case& one : {Case{Effect::OilHall, 0.5f, 0.1f, 0.1f},
                            {Effect::MayonnaiseHall, 3, 0.6f, 0.6f},
                            {Effect::IceHall, 40, 0.8f, 0.2f},
                            {Effect::Banana, 40, 0.8f, 0.2f},
                            {Effect::TiltReverse, 0, -0.2f, -0.2f}}) {
        SetUp();
        Meet(one.effect, {one.value}, {0.5f});
        // The order of the pushes matters: ice and banana spend their force of 40 on the first, 40
        // * 0.02 = 0.8 to a random side, and the second is plain again. The other effects last
        // until their half second is over.
        const float first    = Tilt();
        const bool  isRandom = one.effect == Effect::IceHall || one.effect == Effect::Banana;
        EXPECT_NEAR(isRandom ? std::fabs(first) : first, one.first, 0.02f) << static_cast<int>(one.effect);
        EXPECT_NEAR(Tilt(), one.second, 0.02f) << static_cast<int>(one.effect);
        RunFor(0.5f);
        EXPECT_NEAR(Tilt(), Plain, 0.02f) << "its time is over";
    }
}

TEST_F(ThrowTest, ObstaclesChangeTheSizeForAWhile) {
    const auto size = [&] { return ball->Owner()->LocalScale().x; };
    Meet(Effect::Meat, {2}, {0.8f});
    RunFor(0.25f);
    // The ball is halfway from 1 to 2 after a quarter of a second and full grown by 0.65 seconds.
    // By 1.45 the time of 0.8 is over and it has shrunk back.
    EXPECT_NEAR(size(), 1.5f, 0.1f);
    RunFor(0.4f);
    EXPECT_EQ(size(), 2);
    EXPECT_EQ(ball->CurrentMassScale(), 1);
    RunFor(0.8f);
    EXPECT_EQ(size(), 1);

    SetUp();
    Meet(Effect::TwinDoor, {0.5f, 0.5f});
    RunFor(2);
    EXPECT_EQ(size(), 0.5f) << "without a time it lasts until the next throw";
    ball->Reset(false);
    EXPECT_EQ(size(), 1);

    SetUp();
    ball->IsBallControll = false;
    Meet(Effect::Meat, {2});
    RunFor(0.6f);
    EXPECT_EQ(size(), 1) << "watched balls and classic games do not see them";
}

// ---- the camera ----------------------------------------------------------------------------------------------------

TEST_F(ThrowTest, TheCameraGoesAlongAndStopsBeforeThePins) {
    using State = BowlingCamera::State;
    EXPECT_EQ(camera->CurrentState(), State::Ready);
    Swipe(100);
    ASSERT_TRUE(RollTo(-20));
    EXPECT_EQ(camera->CurrentState(), State::Follow);
    // The distance that the camera keeps while it follows; the shake below is measured against it.
    const float behind = camera->_position().z - ball->_position().z;
    EXPECT_FLOAT_EQ(camera->_position().x, 0);
    EXPECT_GE(camera->_position().y, 1.65f);

    Random::Seed(1);  // one shake in a hundred would be too small to tell
    camera->SetShakeScreen(true, 0.4f);
    for (int i = 0; i < 9; ++i) {
        RunFrames(1);
        const Vec3 still(0, camera->_position().y, ball->_position().z + behind), off = camera->_position() - still;
        // Frames 0, 3 and 6 throw the camera off by up to 0.4, and in between it is back in its
        // place. The height is taken from the camera itself and so left out of the comparison.
        EXPECT_EQ(Vec2(off.x, off.z).Length() > 1e-3f, i % 3 == 0) << i;
        EXPECT_LE(Vec2(off.x, off.z).Length(), 0.4f);
    }
    camera->SetShakeScreen(false, 0.2f);
    ASSERT_TRUE(RunUntil([&] { return camera->CurrentState() == State::End; }, 3));
    const Vec3 end = camera->_position();
    RunFor(0.5f);
    EXPECT_EQ(camera->_position(), end);
    EXPECT_GT(end.z, -36);

    camera->StartRound(false);
    EXPECT_EQ(camera->_position(), Vec3(0, 1.9f, 0));
}

TEST_F(ThrowTest, TheCameraWaitsForARivalsBallThatIsHeldUp) {
    camera->StartRound(false);
    ball->SetPosition({0, 0.23f, -5});
    camera->StartFollowBall();
    // Puts the camera beyond the ball, since a smaller z is farther down the lane; a single frame
    // must bring it back behind.
    camera->cameraTransform->SetPosition({1, 0.2f, -20});  // so far has its clip come
    RunFrames(1);
    EXPECT_GT(camera->cameraTransform->Position().z, ball->_position().z) << "it would look back into the dark";
}

TEST_F(ThrowTest, ATallPhoneShowsAllOfAHundredPins) {
    // Set before Begin, so the camera starts its round on the tall screen. 270 give or take 270
    // then covers the full width of 540 pixels.
    Input::SetScreenSize({540, 1200});
    Begin(GameMode::MinigameJackpotKing);
    const auto rack = PrefabManager::Instance()->bowlingPins();
    rack->SetPinSet(0);
    rack->Reset(true);
    RunFor(1);
    const auto pins = rack->Owner()->GetAllBelow<BowlingPin>();
    EXPECT_EQ(pins.size(), 100u);
    for (const BowlingPin* pin : pins) EXPECT_NEAR(camera->cameraTransform->Get<Camera>()->ToPixel(pin->_position()).x, 270, 270);
    // TearDown leaves the screen size alone, so it is put back here for later tests.
    Input::SetScreenSize({640, 960});
}

TEST_F(ThrowTest, TheCameraLeavesTheRivalsBallAlone) {
    using State = BowlingCamera::State;
    rail->PlayGutterDefence();
    // Tagged "ball" like a thrown one, but kinematic and placed by hand beside the lane. Neither
    // its presence before the throw nor its jump to z = -50 may change the camera's state.
    Object* rivals = Object::Create("rival's ball");
    rivals->SetTag("ball");
    rivals->Add<Body>()->SetKinematic(true);
    rivals->Add<SphereCollider>();
    rivals->SetPosition({-3, 0.23f, -20});
    RunFrames(2);
    EXPECT_EQ(camera->CurrentState(), State::Ready);
    Swipe();
    ASSERT_TRUE(RollTo(-10));
    rivals->SetPosition({-3, 0.23f, -50});
    RunFrames(2);
    EXPECT_EQ(camera->CurrentState(), State::Follow);
}

}  // namespace
