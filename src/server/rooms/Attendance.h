#pragma once

#include "server/rooms/Players.h"

namespace bowling {

/// The book of daily rewards: one stamp for each day on which the player signs in, and a new book when all days are through.
class Attendance {
public:
    Attendance();

    /// Stamps today and pays the day's reward, unless that has happened, and returns the book as the web sign-in shows it.
    Json Stamp(Player& player) const;

    /// How much a day brings in that level.
    static int CountOf(int type, int count, int64_t level);

private:
    struct Day {
        int day = 0, type = 0, item = 0, count = 0;  // the type is a CommonDefine::AttendanceRewardType
    };
    std::vector<std::shared_ptr<Day>> days;
};

}  // namespace bowling
