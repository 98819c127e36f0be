#include "engine/log/Log.h"
#include "engine/storage/Settings.h"

#include <gtest/gtest.h>

/// The loop catches what hooks, routines and callbacks throw, and goes on. No test may.
class NothingEscapes final : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { before = engine::EscapedExceptions(); }
    void OnTestEnd(const testing::TestInfo&) override {
        if (engine::EscapedExceptions() != before) ADD_FAILURE() << "an exception escaped; the log says where";
    }
    int before = 0;
};

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new NothingEscapes);
    return RUN_ALL_TESTS();
}
