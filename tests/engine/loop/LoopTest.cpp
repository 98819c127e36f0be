#include "engine/loop/Loop.h"
#include "engine/time/Pace.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Loop, WorkBesideTheGameComesBackToTheMainThread) {
    std::string order;
    for (const char* word : {"one ", "two "})
        RunBeside([&order, word] { Post([&order, word] { order += IsMainThread() ? word : "wrong thread "; }); });
    SetPace(1);
    EXPECT_TRUE(RunUntil([&] { return order.size() >= 8; }, 5));
    EXPECT_EQ(order, "one two ");
    ResetEngine();
}

}  // namespace
}  // namespace engine
