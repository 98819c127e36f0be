/*
 * Checks the conversions of Utility and the two kinds of time in TimeHelper, a timer with a limit
 * and the scale of the whole game. The wall clock and the engine are shared, so each test hands
 * them back at its end.
 */
#include "core/TimeHelper.h"
#include "core/Utility.h"
#include "engine/loop/Loop.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

namespace bowling {
namespace {

TEST(Utility, Conversions) {
    // Hundredths are cut towards zero, not rounded: 1.239 gives 123 and -0.005 gives 0.
    for (const auto& [value, sent] : {std::pair{1.239f, 123}, {-1.239f, -123}, {-0.005f, 0}, {-39.f, -3900}})
        EXPECT_EQ(Utility::FloatToShort(value), sent);
    EXPECT_EQ(Utility::FloatToShotNoPoint(359.7f), 359);
    EXPECT_EQ(Utility::ShortToFloat(-123), -1.23f);
    EXPECT_EQ(Utility::ToInt("0x1A"), 26);
    EXPECT_EQ(Utility::ToInt("ffffffff"), -1);
    EXPECT_EQ(Utility::ToHexString(255), "ff");
    EXPECT_EQ(Utility::MailLink("help@a.com", "Käse & Brot"), "mailto:help@a.com?subject=K%C3%A4se%20%26%20Brot");
    // At 5:45 ahead of UTC it is 01:45 on the 24th, so the local day is 20811 while UTC is still
    // in 20810.
    WallClock::Set(DateTime(2026, 12, 23, 20, 0, 0, DateTime::Kind::Utc), TimeSpan(0, 5, 45, 0));
    EXPECT_EQ(Utility::DayCount(), 20811) << "local midnight has passed";
    EXPECT_EQ(Utility::CurrentUtcTime(), 1798056000);
    WallClock::FollowMachine();
}

TEST(TimeHelper, PausesOnceAndTimesPlay) {
    LimitGameTimer timer;
    RunFor(1);
    timer.SetLimitTime(10);
    timer.Play();
    RunFor(1);
    timer.Pause();
    RunFor(5);
    EXPECT_NEAR(timer.CurrentTime(), 1, 1e-3f);
    timer.Resume();
    RunFor(1);
    EXPECT_NEAR(timer.RemainTime(), 8, 1e-3f);

    TimeHelper::SlowTime();
    TimeHelper::Resume();
    EXPECT_EQ(TimeHelper::timeScale(), 0.1f);
    TimeHelper::Pause();
    // Pauses do not add up: one Resume ends both, and returns to the slow 0.1 rather than to 1.
    TimeHelper::Pause();
    TimeHelper::Resume();
    EXPECT_EQ(TimeHelper::timeScale(), 0.1f);
    ResetEngine();
}

}  // namespace
}  // namespace bowling
