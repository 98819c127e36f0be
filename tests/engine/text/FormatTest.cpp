/*
 * Checks the filling of numbered marks such as {0:000}, whose patterns follow the style of .NET.
 * Tables pair a text and a value with the expected result, first for numbers and then for dates.
 * The last test covers several arguments and marks that cannot be filled.
 */
#include "engine/text/Format.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// In a pattern 0 forces a digit, while # shows one just where there is something to show: 0 gives
// nothing with {0:#}. A text ignores the pattern. The smallest int64_t is tried because its
// positive counterpart does not fit the type, so simply negating it would overflow.
TEST(Format, FollowsThePatterns) {
    using V = FormatValue;
    // Halves are rounded away from zero, by the decimal digits a reader sees: 1.005 gives 1.01,
    // although the double nearest to it lies slightly below. A result of zero loses its minus
    // sign. Without a pattern a float shows at most seven significant digits, so 10.000002f
    // becomes 10.
    for (const auto& [text, value, result] : std::vector<std::tuple<std::string, V, std::string>>{
             {"{0}", 5, "5"},
             {"{0}", "a", "a"},
             {"{0:000}", "a", "a"},
             {"{0:0}", 0, "0"},
             {"{0:000}", -5, "-005"},
             {"Friend{0:000}", 3, "Friend003"},
             {"{0:0000}", 12345, "12345"},
             {"{0:D2}", 7, "07"},
             {"{0:000000000}", int64_t{10000}, "000010000"},
             {"{0}", std::numeric_limits<int64_t>::min(), "-9223372036854775808"},
             {"{0:#,##0}", std::numeric_limits<int64_t>::min(), "-9,223,372,036,854,775,808"},
             {"{0:#}", 0, ""},
             {"{0:#}", 12, "12"},
             {"+{0:#,###}", 1234567, "+1,234,567"},
             {"{0:#,###}", 0, ""},
             {"{0:#,###}", 123, "123"},
             {"{0:###,##0}", 0, "0"},
             {"{0:###,##0}", 1000, "1,000"},
             {"{0:n0}", -1234, "-1,234"},
             {"{0:n0}", 0, "0"},
             {"{0:N}", 1234, "1,234.00"},
             {"{0:00.00}", 60, "60.00"},
             {"{0:00.00}", 3.14159, "03.14"},
             {"{0:0.##}", 1.234567f, "1.23"},
             {"{0:0.##}", 1.5f, "1.5"},
             {"{0:0.##}", 2.0f, "2"},
             {"{0:0.##}", 0.05, "0.05"},
             {"{0:0.##}", 1.005, "1.01"},
             {"{0:0.##}", 9.999, "10"},
             {"{0:0.##}", 0.001, "0"},
             {"{0:0}", 0.5, "1"},
             {"{0:0}", -0.4, "0"},
             {"{0:0}", 1e15, "1000000000000000"},
             {"{0:0.0}%", 12.25, "12.3%"},
             {"{0:x0 m}", 5, "x5 m"},
             {"{0}", 10.000002f, "10"},
             {"{0}", 0.1f, "0.1"},
             {"{0}", -0.0f, "0"},
             {"{0}", 1234567.8f, "1234568"},
             {"{0}", 1e7f, "1E+07"},
             {"{0}", 0.1, "0.1"},
             {"{0:0}", std::numeric_limits<float>::quiet_NaN(), "NaN"}})
        EXPECT_EQ(Format(text, value), result) << text;
}

TEST(Format, WritesDates) {
    const DateTime afternoon(2026, 3, 9, 14, 5, 7), midnight(987, 12, 31);
    // Case matters: MM is the month and mm the minutes, HH counts to 23 and hh to 12. Hour 14
    // becomes 02 PM and hour 0 becomes 12 AM. A single letter drops the leading zero.
    for (const auto& [text, date, result] : std::vector<std::tuple<std::string, DateTime, std::string>>{
             {"{0}", afternoon, "03/09/2026 14:05:07"},
             {"{0:MM/dd HH:mm:ss}", afternoon, "03/09 14:05:07"},
             {"{0:MMM d HH:mm}", afternoon, "Mar 9 14:05"},
             {"framedata-{0:yyyy-MM-dd_hh-mm-ss-tt}.json", afternoon, "framedata-2026-03-09_02-05-07-PM.json"},
             {"{0:h:m t, d.M.yy}", afternoon, "2:5 P, 9.3.26"},
             {"{0:yyyy hh tt}", midnight, "0987 12 AM"}})
        EXPECT_EQ(Format(text, date), result);
}

TEST(Format, ReplacesMarks) {
    EXPECT_EQ(Format("{1} of {0}, {1}", 1, "two", "surplus"), "two of 1, two");
    EXPECT_EQ(Format("{0:00}:{1:00}:{2:00}", 1, 2, 30), "01:02:30");
    // A mark without an argument stays as it was written, pattern included.
    EXPECT_EQ(Format("{0} {1:000} {2}", "{1}"), "{1} {1:000} {2}");
    EXPECT_EQ(Format("{{0}} {a} {} {0", 1), "{0} {a} {} {0");
    // An index too large for an integer must not overflow into a valid one.
    EXPECT_EQ(Format("{99999999999999999999} {-1} {0x}", 1), "{99999999999999999999} {-1} {0x}");
}

}  // namespace
