#include <benchmark/benchmark.h>

#include "engine/log/Allocations.h"
#include "engine/loop/Loop.h"
#include "engine/objects/Object.h"
#include "engine/templates/Template.h"

namespace engine {
namespace {

class Stepper final : public Component {
    void Step() override { ++steps; }
    int  steps = 0;
};

/// A frame with so many objects that each have one step to do.
void StepObjects(benchmark::State& state) {
    for (int64_t i = 0; i < state.range(0); ++i) Object::Create("stepper")->Add<Stepper>();
    for (auto _ : state) RunFrames(1);
    ResetEngine();
}
BENCHMARK(StepObjects)->Arg(1000);

/// A whole scene as it stands, without anybody touching it: `allocations` counts those of one frame.
void IdleFrame(benchmark::State& state, const char* scene) {
    LoadTheme();
    const auto original = Template::Load(scene);
    if (!original || !original->Copy()) return state.SkipWithError("there is no such scene");
    RunFrames(200);
    const size_t before = Allocations::SoFar().count;
    for (auto _ : state) RunFrames(1);
    state.counters["allocations"] =
        static_cast<double>(Allocations::SoFar().count - before) / static_cast<double>(state.iterations());
    ResetEngine();
}
BENCHMARK_CAPTURE(IdleFrame, Alley, "scenes/AlleyAim");
BENCHMARK_CAPTURE(IdleFrame, Main, "scenes/Main");

}  // namespace
}  // namespace engine
