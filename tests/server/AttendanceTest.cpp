/*
 * Signs one player in on chosen days and checks the stamps and chips this brings. SignInOn puts
 * the shared clock at one in the morning of a day, stamps the book inside house.Do and returns the
 * stamp with the gain in chips. The order of the days makes up the case: missed days, or a clock
 * put back.
 */
#include "server/rooms/Attendance.h"

#include "HouseTest.h"

#include "engine/time/WallClock.h"
#include "net/web/WebCommon.h"

namespace bowling {
namespace {

constexpr int64_t Day = 24 * 3600, FirstMorning = 1'800'230'400;

struct AttendanceTest : HouseTest {
    // The clock is shared by the process, so a time left set would reach the next test.
    ~AttendanceTest() { engine::WallClock::FollowMachine(); }

    /// The stamp that he has after a sign-in on that day, and what it has brought him in chips.
    std::pair<int, int64_t> SignInOn(int day) {
        engine::WallClock::Set(TimeUtility::ToDateTime(static_cast<double>(FirstMorning + day * Day + 3600)));
        const int64_t before = player.Get(Value::Chips);
        house.Do([&] { book = attendance.Stamp(*house.players.At(1)); });
        return {book["g28"].To<int>(), player.Get(Value::Chips) - before};
    }

    const Player&    player = SignIn(1);
    const Attendance attendance;
    Json             book;
};

TEST_F(AttendanceTest, ADayIsStampedOnceWhateverTheClockSays) {
    const auto [first, chips] = SignInOn(0);
    EXPECT_EQ(first, 1);
    EXPECT_GT(chips, 0);
    EXPECT_EQ(SignInOn(0), std::pair(1, 0L));
    EXPECT_EQ(SignInOn(3).first, 2) << "missed days cost nothing";
    EXPECT_EQ(SignInOn(1), std::pair(2, 0L)) << "the clock was put back";
    // The clock stands at 01:00 of day 1, so midnight is 23 hours away, though the last stamp was
    // given on day 3.
    EXPECT_EQ(book["g29"].To<int64_t>(), 23 * 3600) << "and its next stamp is no farther off than midnight";
    SignInOn(100);
    SignInOn(5);
    house.Move();
    EXPECT_EQ(SignInOn(6).first, 4) << "nobody waits until a wrong clock is right";
}

TEST_F(AttendanceTest, PaysWhatItShowsAndBeginsANewBook) {
    constexpr int Days = 28, Chip = 1;
    house.Do([&] { house.players.At(1)->Set(Value::Level, 40); });
    for (int day = 0; day < Days; ++day) {
        const auto [stamp, chips] = SignInOn(day);
        ASSERT_EQ(stamp, day + 1);
        // Stamp 1 of day 0 is entry 0. A gift of another kind than chips must leave the chips as
        // they were.
        const Json& shown = book["ArrAttendanceReward"].Items().at(static_cast<size_t>(day));
        EXPECT_EQ(chips, shown["d10"].To<int>() == Chip ? shown["d07"].To<int64_t>() : 0) << day;
    }
    EXPECT_EQ(SignInOn(Days).first, 1);
}

}  // namespace
}  // namespace bowling
