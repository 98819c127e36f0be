/*
 * Times the physics: single frames with a ball rolling through ten or a hundred pins, and one
 * whole throw at the rack.
 */
#include <benchmark/benchmark.h>

#include "engine/loop/Loop.h"
#include "simulation/throw/StrikeMap.h"

namespace bowling {
namespace {

/// One physics step while the ball rolls down the lane and through the pins, over and over.
void PhysicsStep(benchmark::State& state, int pins) {
    ResetEngine();
    MakeAlley();
    for (int i = 0; i < pins; ++i) {
        // Rows of five, 0.45 apart: pin 7 is third in the second row, at x = 2 * 0.45 - 0.9 = 0
        // and z = -32.8 - 0.44 = -33.24.
        const Vec3 inFives(static_cast<float>(i % 5) * 0.45f - 0.9f, 0, -32.8f - static_cast<float>(i / 5) * 0.44f);
        Object*    pin = Object::Create("pin");
        pin->SetPosition(pins == 10 ? PinSpot(i + 1) : inFives);
        MakePin(*pin, PhysicsSet());
    }
    Object* ball = Object::Create("ball");
    Body*   body = MakeBall(*ball, PhysicsSet());
    for (auto _ : state) {
        // A ball past z = -40 is thrown again, so the frames keep measuring a moving ball instead
        // of one at rest.
        if (ball->Position().z < -40 || ball->Position().z >= 0) {
            ball->SetPosition({0.1f, Alley::BallRadius, -1});
            body->SetVelocity({0, 0, -17});
        }
        RunFrames(1);
    }
    ResetEngine();
}
BENCHMARK_CAPTURE(PhysicsStep, TenPins, 10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PhysicsStep, HundredPins, 100)->Unit(benchmark::kMillisecond);

void WholeStrike(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(ThrowAtRack({0.145f, 5}, PhysicsSet()));
}
BENCHMARK(WholeStrike)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace bowling
