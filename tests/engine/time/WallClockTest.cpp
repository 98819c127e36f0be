/*
 * Checks the clock in its two modes: driven by the frames from a set instant, and following the
 * machine's time and zone. Each test chooses the mode before it reads the clock, and the driven
 * one hands the clock back to the machine at its end.
 */
#include "engine/loop/Loop.h"
#include "engine/time/WallClock.h"

#include <gtest/gtest.h>

#include <ctime>

using namespace engine;

namespace {

TEST(WallClock, FollowsTheFramesWhenItIsDriven) {
    WallClock::Set(DateTime(2026, 12, 31, 18, 14, 50), TimeSpan(0, 5, 45, 0));
    RunFor(20);
    EXPECT_EQ(WallClock::UtcNow(), DateTime(2026, 12, 31, 18, 15, 10));
    // 18:15:10 UTC plus 5:45 is 24:00:10, so the local date is already in the next year.
    EXPECT_EQ(WallClock::Now(), DateTime(2027, 1, 1, 0, 0, 10));
    EXPECT_EQ(WallClock::Now().GetKind(), DateTime::Kind::Local);
    EXPECT_EQ(WallClock::Now().ToUtc(), WallClock::UtcNow());
    EXPECT_EQ(WallClock::UtcOffset().Minutes(), 45);
    WallClock::FollowMachine();
    ResetEngine();
}

TEST(WallClock, KnowsTheMachinesZone) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    WallClock::FollowMachine();
    EXPECT_LT(std::abs((WallClock::UtcNow() - DateTime(1970, 1, 1)).TotalSeconds() - static_cast<double>(time(nullptr))), 2);
    using Kind = DateTime::Kind;
    // In this zone 01:00 UTC on 29 March 2026 is the moment when local time jumps from 02:00 to
    // 03:00. The row of 1950 lies before the Unix epoch, where the seconds are negative.
    for (const auto& [utc, local] :
         {std::pair(DateTime(2026, 1, 5, 12, 0, 0, Kind::Utc), DateTime(2026, 1, 5, 13, 0, 0, Kind::Local)),
          {{2026, 7, 5, 12, 0, 0, Kind::Utc}, {2026, 7, 5, 14, 0, 0, Kind::Local}},
          {{2026, 3, 29, 0, 59, 0, Kind::Utc}, {2026, 3, 29, 1, 59, 0, Kind::Local}},
          {{2026, 3, 29, 1, 0, 0, Kind::Utc}, {2026, 3, 29, 3, 0, 0, Kind::Local}},
          {{1950, 1, 5, 12, 0, 0, Kind::Utc}, {1950, 1, 5, 13, 0, 0, Kind::Local}}}) {
        EXPECT_EQ(utc.ToLocal().ToText(), local.ToText());
        EXPECT_EQ(local.ToUtc().ToText(), utc.ToText());
    }
}

}  // namespace
