/*
 * Checks calendar arithmetic on ticks of 100 nanoseconds that count from 01/01/0001. Dates travel
 * from text to ticks and back, through a 64-bit binary form, and through spans that are added and
 * subtracted. The zone is shared by the whole process, so the test that changes it ends by setting
 * a zero offset.
 */
#include "engine/time/DateTime.h"

#include <gtest/gtest.h>

namespace engine {

using Kind = DateTime::Kind;

TEST(DateTime, KnowsTheCalendar) {
    // Day 60 is February 29 in 2000 but March 1 in 1900, which has no leap day, and weekdays count
    // from Sunday as 0. The last row stays 9'999'999 ticks below the maximum because the text
    // holds whole seconds.
    for (auto [text, ticks, dayOfWeek, dayOfYear] : std::vector<std::tuple<std::string, int64_t, int, int>>{
             {"01/01/0001 00:00:00", 0, 1, 1},
             {"02/29/2000 12:30:15", 630'874'242'150'000'000, 2, 60},
             {"12/31/2023 23:59:59", 638'396'639'990'000'000, 0, 365},
             {"03/01/1900 00:00:00", 599'317'056'000'000'000, 4, 60},
             {"12/31/9999 23:59:59", DateTime::MaxTicks - 9'999'999, 5, 365}}) {
        auto time = DateTime::FromText(text);
        ASSERT_TRUE(time) << text;
        EXPECT_EQ(time->Ticks(), ticks) << text;
        EXPECT_EQ(time->ToText(), text);
        EXPECT_EQ(time->DayOfWeek(), dayOfWeek) << text;
        EXPECT_EQ(time->DayOfYear(), dayOfYear) << text;
    }
    for (auto text :
         {"", "02/30/2020 00:00:00", "13/01/2020 00:00:00", "01/01/2020 24:00:00", "01/01/0000 00:00:00", "1/1/2020 00:00:00"})
        EXPECT_FALSE(DateTime::FromText(text)) << text;
}

TEST(DateTime, BinaryFormKeepsTheInstant) {
    DateTime::SetZone([](DateTime) { return TimeSpan(0, 5, 45, 0); });
    DateTime newYear(2020, 1, 1);
    EXPECT_EQ(newYear.ToBinary(), 0x08D78E4D8B7C0000);
    EXPECT_EQ(DateTime(newYear.Ticks(), Kind::Utc).ToBinary(), 0x48D78E4D8B7C0000);
    // At +5:45 the local time of tick 0 lies before the first UTC tick, and it must still come
    // back unchanged.
    for (auto kind : {Kind::Unspecified, Kind::Utc, Kind::Local})
        for (auto time : {DateTime(0, kind), DateTime(newYear.Ticks(), kind), DateTime(DateTime::MaxTicks, kind)}) {
            auto back = DateTime::FromBinary(time.ToBinary());
            ASSERT_TRUE(back);
            EXPECT_EQ(*back, time);
            EXPECT_EQ(back->GetKind(), kind);
        }

    int64_t local = DateTime(newYear.Ticks(), Kind::Local).ToBinary();
    EXPECT_LT(local, 0);
    DateTime::SetZone([](DateTime) { return TimeSpan(0, -3, 0, 0); });
    // A local value stores the instant: midnight at +5:45 is 18:15 UTC, which reads as 15:15 at
    // -3:00.
    EXPECT_EQ(DateTime::FromBinary(local)->ToText(), "12/31/2019 15:15:00");
    DateTime::SetZone([](DateTime) { return TimeSpan(); });

    EXPECT_FALSE(DateTime::FromBinary(DateTime::MaxTicks + 1));
    EXPECT_FALSE(DateTime::FromBinary(INT64_MIN | int64_t{3} << 60));
}

TEST(TimeSpan, SplitsAndNeverOverflows) {
    // 24 + 25 hours and 61 minutes make 50:01:05, which splits into 2 days, 2 hours and 1 minute.
    TimeSpan span(1, 25, 61, 5);
    EXPECT_EQ(span.Days(), 2);
    EXPECT_EQ(span.Hours(), 2);
    EXPECT_EQ(span.Minutes(), 1);
    EXPECT_DOUBLE_EQ(span.TotalHours(), 50 + 65 / 3600.0);
    EXPECT_EQ((DateTime(2024, 3, 1) - DateTime(2024, 2, 28)).TotalDays(), 2);
    EXPECT_EQ((-TimeSpan::FromMinutes(1.5)).Seconds(), -30);
    // A sum out of range stops at the limit instead of wrapping round.
    EXPECT_EQ(DateTime(2024, 1, 1) + TimeSpan::FromDays(1e30), DateTime::Max());
    EXPECT_EQ(DateTime::Min() - TimeSpan::FromSeconds(1), DateTime::Min());
}

}  // namespace engine
