/*
 * Checks, by pairs of input and expected text, how numbers are shortened, ranked and padded, and
 * which store lists are valid.
 */
#include "core/CommonDefine.h"

#include <gtest/gtest.h>

namespace bowling::CommonDefine {
namespace {

TEST(CommonDefine, NumbersAsPlayersReadThem) {
    EXPECT_EQ(NumberToString(9999), "9,999");
    EXPECT_EQ(NumberToString(10000), "10K");
    EXPECT_EQ(NumberToString(1500000, true, false), "1M");
    EXPECT_EQ(NumberToString(1500000, false, false), "1.5M");
    EXPECT_EQ(NumberToString(2e9f, false, true), "2.00B");
    EXPECT_EQ(PIDToUID(1), "000010000");
    EXPECT_EQ(NumberToOrdinalString(2) + NumberToOrdinalString(21), "2nd21st");
    EXPECT_EQ(NumberToRankString(3) + " " + NumberToRankString(12) + " " + NumberToRankString(102), "3rd 12th 102nd");
    // Two decimals would turn 999,999 into 1000.00K, so it moves up to 1M. With the second
    // argument true the decimals are cut instead, which gives 999K.
    EXPECT_EQ(NumberToString(999'999) + " " + NumberToString(999'990), "1M 999.99K");
    EXPECT_EQ(NumberToString(999'999, true, false), "999K");
    // A list is valid here when one of its entries is 0, whatever stands beside it.
    for (const auto& [stores, isValid] : {std::pair("1,,0", true), {"1,2", false}, {"", false}, {"x,0", true}})
        EXPECT_EQ(IsValidOsType(stores), isValid) << stores;
}

}  // namespace
}  // namespace bowling::CommonDefine
