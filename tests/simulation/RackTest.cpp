/*
 * Stands ten pins in an alley and checks that they stay put by themselves, fall the same way at
 * different frame rates and let a gutter ball pass. Fallen turns the rack into a string that the
 * tests compare; the fixture builds a new rack for each test and resets the engine after it. The
 * strike map is tried on its own, without the fixture.
 */
#include "simulation/throw/StrikeMap.h"

#include "engine/loop/Loop.h"

#include <gtest/gtest.h>

using namespace bowling;

namespace {

class RackTest : public testing::Test {
protected:
    void TearDown() override { ResetEngine(); }

    void SetUp() override {
        MakeAlley();
        for (int i = 0; i < 10; ++i) {
            pins[i] = Object::Create("pin");
            pins[i]->SetPosition(PinSpot(i + 1));
            MakePin(*pins[i], PhysicsSet());
        }
    }
    // One character a pin, pin 1 first. The tilt decides, so a pin that was pushed aside but
    // stands upright is still '|'.
    std::string Fallen() const {
        std::string list;
        for (const Object* pin : pins) list += Angle(pin->Up(), {0, 1, 0}) > FallAngle ? 'x' : '|';
        return list;
    }
    Object* pins[10];
};

TEST_F(RackTest, StandsStillUntilItIsHit) {
    RunFor(30);
    for (int i = 0; i < 10; ++i) {
        EXPECT_LT(Distance(pins[i]->Position(), PinSpot(i + 1)), 0.002f);
        EXPECT_LT(Angle(pins[i]->Up(), {0, 1, 0}), 0.5f);
    }
    const auto ahead = Physics::RayAll({0, 0.23f, -30}, {0, 0, -1}, 11.5f);
    ASSERT_EQ(ahead.size(), 2u) << "pins 1 and 5";
    EXPECT_EQ(Physics::Ray({0, 0.23f, -30}, {0, 0, -1}).collider->Owner(), pins[0]);
    EXPECT_LT(PinSpot(7).z, PinSpot(4).z);
    EXPECT_FLOAT_EQ(PinSpot(7).x, -PinSpot(10).x);
    EXPECT_NEAR(Distance(PinSpot(5), PinSpot(9)), Alley::PinSpacing, 1e-5f);
}

TEST_F(RackTest, OnePushFellsTheSamePinsAtAnyFrameRate) {
    std::string first;
    Vec3        rest;
    for (const float rate : {50.f, 25.f, 120.f}) {
        // The fixture has already built a rack; the reset takes it away before SetUp stands up the
        // next one. The first rate, 50, gives the result that the others must repeat.
        ResetEngine();
        SetUp();
        SetFrameLength(1 / rate);
        Object* ball = Object::Create("ball");
        ball->SetPosition({0.3f, 0.4f, -1});
        Body* body = MakeBall(*ball, PhysicsSet());
        body->Push({-12, 0, -900});
        RunFor(6);
        if (first.empty()) first = Fallen(), rest = pins[0]->Position();
        EXPECT_EQ(Fallen(), first) << rate;
        EXPECT_LT(Distance(pins[0]->Position(), rest), 0.01f) << rate;
    }
    EXPECT_NE(first, "||||||||||");
}

TEST_F(RackTest, GutterBallsRollToThePit) {
    Object* ball = Object::Create("ball");
    ball->SetPosition({0.6f, 0.3f, -1});
    Body* body = MakeBall(*ball, PhysicsSet());
    body->SetVelocity({1, 0, -15});
    RunFor(2.5f);
    EXPECT_LT(ball->Position().y, 0.1f);
    EXPECT_GT(ball->Position().x, Alley::LaneWidth / 2);
    RunFor(3);
    EXPECT_LT(ball->Position().z, Alley::LaneEndZ);
    EXPECT_EQ(Fallen(), "||||||||||");
}

TEST(StrikeMapTest, ThePocketStrikesAndTheMiddleSplits) {
    std::vector<StrikeCell> cells{{0, 5}, {0.145f, 5}};
    MapStrikes(cells, 40, PhysicsSet(), 2);
    EXPECT_EQ(cells[0].throws.size(), 40u);
    EXPECT_LT(cells[0].Strikes(), 0.25f);
    EXPECT_GT(cells[1].Strikes(), 0.5f);
    EXPECT_GT(cells[1].Fall(), 9.4f);
    // Bit n stands for pin n + 1: bits 6 and 9 are set, so pins 7 and 10 are left.
    EXPECT_EQ(LeaveName(0b1001000000), "7-10");
}

}  // namespace
