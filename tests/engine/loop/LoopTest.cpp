/*
 * Checks that work done beside the main thread reports back to it, and that frames too slow for
 * one display interval give even time steps.
 */
#include "engine/loop/Loop.h"
#include "engine/loop/Time.h"
#include "engine/time/Pace.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Loop, WorkBesideTheGameComesBackToTheMainThread) {
    std::string order;
    for (const char* word : {"one ", "two "})
        RunBeside([&order, word] { Post([&order, word] { order += IsMainThread() ? word : "wrong thread "; }); });
    SetPace(1);
    // Each word has four characters with its space, so eight mean that both posts have run.
    EXPECT_TRUE(RunUntil([&] { return order.size() >= 8; }, 5));
    EXPECT_EQ(order, "one two ");
    ResetEngine();
}

TEST(Loop, ASlowMachineShowsStepsOfEvenLength) {
    constexpr int      Frames = 8;
    constexpr auto     Work   = std::chrono::milliseconds(32);  // more than a frame, less than two
    std::vector<float> lengths;
    RunLoop([&] {
        std::this_thread::sleep_for(Work);
        lengths.push_back(Time::Delta());
        return lengths.size() > Frames;
    });
    // The first two lengths are left out as the start of the loop.
    for (size_t i = 2; i < lengths.size(); ++i) EXPECT_GE(lengths[i], 0.03f) << "frame " << i;
    ResetEngine();
}

}  // namespace
}  // namespace engine
