/*
 * Knocks over real pins in the physics world and checks which of them count as fallen. The fixture
 * builds a rail and a rack from their prefabs, Throw sends a ball down the lane and updates the
 * count, and State writes the rack as one character a pin. From there the tests go through a frame
 * of two throws, the angle and height at which a pin is down, trick shot layouts and a rack of a
 * hundred. A separate test pins down the grid that the rail uses for places.
 */
#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "engine/loop/Loop.h"
#include "engine/physics/Physics.h"
#include "engine/templates/Template.h"
#include "modes/stages/TrickShotInfo.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/pins/RackModel.h"

#include <gtest/gtest.h>

using namespace bowling;
using CommonDefine::GameMode;

namespace {

class BowlingPinsTest : public testing::Test {
protected:
    ~BowlingPinsTest() {
        GameManager::Instance()->ChangeGameMode(GameMode::OneOnOne);
        ResetEngine();
    }

    // Takes arguments and so does not override the SetUp of the test framework: each test has to
    // call it itself, once it knows its mode.
    void SetUp(GameMode mode, const std::string& kind = "") {
        GameManager::Instance()->ChangeGameMode(mode);
        Template::Load("Game/Prefabs/BowlingRail" + kind)->Copy();
        pins = Template::Load("Game/Prefabs/BowlingPins" + kind)->Copy<BowlingPins>();
        pins->SetPinSet(0);
        pins->SetPin(-1);  // nobody knows this design
        RunFor(0.5f);
    }
    void Throw(float x, float speed = 17) {
        Object* ball = Object::Create("ball");
        // Starts 3 in front of the head pin, whatever the rack, and rolls towards negative z.
        ball->SetPosition({x, Alley::BallRadius, pins->Pins()[0]->Owner()->Position().z + 3});
        MakeBall(*ball, PhysicsSet())->SetVelocity({0, 0, -speed});
        RunFor(4);
        ball->Destroy();
        // The count is refreshed after four seconds, when the pins have had time to come to rest
        // and the ball is gone.
        pins->UpdatePins();
    }
    std::string State() const {
        std::string text;
        for (const bool stands : pins->PinState()) text += stands ? '|' : 'x';
        return text;
    }
    void Lean(size_t pin, float degrees) {
        pins->Pins()[pin]->Owner()->SetLocalEuler({0, 0, degrees});
        // Kinematic, so physics neither rights the pin nor lets it topple; the one frame lets the
        // rack judge the angle.
        pins->Pins()[pin]->Owner()->Get<Body>()->SetKinematic(true);
        RunFrames(1);
    }

    BowlingPins* pins = nullptr;
};

TEST_F(BowlingPinsTest, AFrameOfTwoThrows) {
    SetUp(GameMode::OneOnOne);
    ASSERT_EQ(State(), "||||||||||");
    ASSERT_TRUE(pins->Pins()[0]->CurrentPinAsset()) << "the default design";

    // Aimed beside the middle: the rest of the test needs some pins down and some standing, which
    // the two assertions make sure of.
    Throw(-0.8f);
    const int first = pins->FallCount();
    ASSERT_GT(first, 0);
    ASSERT_LT(first, 10);
    const std::string after = State();
    // With false the frame goes on: fallen pins stay away and the others return to their spots.
    pins->Reset(false);
    RunFrames(2);
    EXPECT_EQ(State(), after) << "what was cleared away stays down";
    EXPECT_EQ(pins->CurrentNoFallCount(), 10 - first);
    EXPECT_FALSE(pins->IsFallPins());
    // The list starts at 0 and the spots at 1, so pin 6 belongs on spot 7.
    EXPECT_LT(Distance(pins->Pins()[6]->Owner()->Position(), PinSpot(7)), 0.001f);

    Throw(0.8f);
    EXPECT_LE(pins->FallCount(), 10 - first) << "only what this throw has felled";
    pins->Reset(true);
    RunFrames(2);
    EXPECT_EQ(State(), "||||||||||");

    pins->SetPinState(std::vector<bool>(10, false));
    pins->Reset(false);  // nothing stood: a full rack
    EXPECT_EQ(pins->CurrentNoFallCount(), 10);
    // Three values for ten pins: the ones not mentioned keep standing.
    pins->SetPinState({false, true, false});
    pins->SetPinCodes(7, 9);
    EXPECT_EQ(State(), "x|x|||||||");
    // The codes are those just set, 7 for a standing pin and 9 for a fallen one.
    EXPECT_EQ(pins->PinState2(), (std::vector<uint8_t>{9, 7, 9, 7, 7, 7, 7, 7, 7, 7}));
}

TEST_F(BowlingPinsTest, WhatCountsAsFallen) {
    for (const bool isTrickShot : {false, true}) {
        SetUp(isTrickShot ? GameMode::TrickShot : GameMode::OneOnOne);
        // The limit lies between 14.9 and 15.2 degrees in both modes.
        Lean(0, 14.9f);
        EXPECT_EQ(State(), "||||||||||");
        Lean(0, 15.2f);
        EXPECT_EQ(State(), "x|||||||||");
        Lean(0, 0);  // it rocks back
        // A trick shot remembers that a pin has been down, while the normal game judges its
        // present angle, so a pin that rocks back stands again.
        EXPECT_EQ(State()[0], isTrickShot ? 'x' : '|');

        pins->Pins()[3]->Owner()->SetPosition({0, 5, 0});  // upright, but off the lane
        RunFrames(2);
        // The other way round for height: off the lane is down in a normal game but not in a trick
        // shot.
        EXPECT_EQ(State()[3], isTrickShot ? '|' : 'x');
        ResetEngine();
    }
}

TEST_F(BowlingPinsTest, ArrangementsAndLayouts) {
    SetUp(GameMode::TrickShot);
    TrickShotInfo layout;
    layout.PinPos[1] = 11;
    auto* rail       = Object::Create("rail")->Add<BowlingRail>();
    pins->SetPinPos(&layout, rail);
    EXPECT_NEAR(Distance(pins->Pins()[1]->Owner()->Position(), {-1, 0, -10.2f}), 0, 1e-5f);
    pins->SetPinSet(5);
    EXPECT_EQ(pins->TotalCount(), 2);
    // The layout has more places than the 2 pins left, and the surplus has to be ignored.
    pins->SetPinPos(&layout, rail);  // more places than pins
    pins->SetPinSet(99);
    // A set that does not exist changes nothing, so the 2 pins of the set before remain.
    EXPECT_EQ(pins->TotalCount(), 2);
}

TEST_F(BowlingPinsTest, AHundredPins) {
    SetUp(GameMode::MinigameJackpotKing, "100");
    EXPECT_EQ(pins->CurrentNoFallCount(), 100);
    float side = 0, back = 0;
    for (const BowlingPin* pin : pins->Pins()) {
        side = std::max(side, std::fabs(pin->Owner()->Position().x));
        back = std::min(back, pin->Owner()->Position().z);
    }
    EXPECT_LT(side, 3);
    // z falls along the lane, so greater means that the last row still stands before the lane's
    // end.
    EXPECT_GT(back, Alley::LaneEndZ);
    Throw(0.3f);
    EXPECT_GT(pins->FallCount(), 20);
    EXPECT_LT(pins->FallCount(), 100);
}

TEST(BowlingRailTest, Grids) {
    const BowlingRail& rail = *Object::Create("rail")->Add<BowlingRail>();
    // Eleven places make a row: index 0 is at x -1, 10 at x 1, and 11 begins the next row. Rows of
    // pins are 0.2 apart, so 55, in row five, lies at -11.
    for (const auto& [index, pin, hurdle] : std::vector<std::tuple<int, Vec3, Vec3>>{{0, {-1, 0, -10}, {-1, 0, -10}},
                                                                                     {10, {1, 0, -10}, {1, 0, -10}},
                                                                                     {11, {-1, 0, -10.2f}, {-1, 0, -15}},
                                                                                     {55, {-1, 0, -11}, {-1, 0, -30}}}) {
        EXPECT_NEAR(Distance(rail.GetPos(index), pin), 0, 1e-5f) << index;
        EXPECT_NEAR(Distance(rail.GetHurdlePos(index), hurdle), 0, 1e-5f) << index;
    }
    ResetEngine();
}

}  // namespace
