/*
 * Passes as soon as the test program builds, links and starts.
 */
#include <gtest/gtest.h>
TEST(Build, Runs) { SUCCEED(); }
