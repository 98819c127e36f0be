#include "server/rooms/Attendance.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "core/define/Rewards.h"

namespace bowling {

using CommonDefine::AttendanceRewardType;
using CommonDefine::DaytoSec;

Attendance::Attendance()
    : days(ReadTable<Day>("New_RefAttendance.xts",
                          {{"Day", &Day::day}, {"RewardType", &Day::type}, {"ItemID", &Day::item}, {"Count", &Day::count}})) {}

static CReward RewardOf(AttendanceRewardType type, int item, int count) {
    switch (type) {
        case AttendanceRewardType::Chip: return {RewardType::Chip, 0, count};
        case AttendanceRewardType::Ticket: return {RewardType::Ticket, 0, count};
        case AttendanceRewardType::Cash: return {RewardType::Cash, 0, count};
        case AttendanceRewardType::NoGutter_SizeUp: return {RewardType::Item, item, count};
        case AttendanceRewardType::Diamond: return {RewardType::Diamond, 0, count};
        case AttendanceRewardType::Stamina: return {RewardType::Stamina, 0, count};
        case AttendanceRewardType::Invalid: break;
    }
    return {};
}

Json Attendance::Stamp(Player& player) const {
    const int64_t now = UnixNow(), today = now / DaytoSec;
    if (days.empty() || player.Get(Value::AttendanceDate) == today) return {};
    const auto next = static_cast<size_t>(player.Get(Value::AttendanceDay)) % days.size();  // the days that he has
    const Day& day  = *days[next];
    player.Set(Value::AttendanceDate, today);
    player.Set(Value::AttendanceDay, static_cast<int64_t>(next) + 1);
    player.Pay(RewardOf(AttendanceRewardType(day.type), day.item, day.count));

    const bool    isLast   = next + 1 == days.size();
    const int64_t tomorrow = (today + 1) * DaytoSec - now, left = static_cast<int64_t>(days.size() - next - 1) * DaytoSec;
    Json          book, rewards;
    book.Set("g28", day.day).Set("g29", isLast ? -1 : tomorrow).Set("g30", tomorrow + left);
    for (const auto& one : days)
        rewards.Add(Json().Set("g28", one->day).Set("d10", one->type).Set("d06", one->item).Set("d07", one->count));
    book.Set("ArrAttendanceReward", std::move(rewards));
    return book;
}

}  // namespace bowling
