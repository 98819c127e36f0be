/*
 * Stamps a player's book of daily rewards and describes it as JSON. The rows come from a table;
 * one is picked by the player's count of stamps, its amount is fitted to his level, and the result
 * is paid and listed. All progress lies in the player's stored values, so one object serves every
 * player. Stamping writes those values, which is why Counter::Greet calls it inside the house's
 * work.
 */
#include "server/rooms/Attendance.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "core/define/Rewards.h"
#include "modes/stages/StageInfoManager.h"
#include "net/web/WebCommon.h"

namespace bowling {

namespace Key = OVPacketKey;

using CommonDefine::AttendanceRewardType;
using CommonDefine::DaytoSec;

Attendance::Attendance()
    : days(ReadTable<Day>("New_RefAttendance.xts",
                          {{"Day", &Day::day}, {"RewardType", &Day::type}, {"ItemID", &Day::item}, {"Count", &Day::count}})) {}

// Only NoGutter_SizeUp takes its item from the table. Invalid and unknown numbers end in an empty
// reward.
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

/// In a higher level a few chips would be an insult: they are a quarter of what the dearest hall costs that is open to him.
int Attendance::CountOf(int type, int count, int64_t level) {
    if (AttendanceRewardType(type) != AttendanceRewardType::Chip) return count;
    int64_t dearest = 0;
    // With open halls at 1000 and 10000 chips, a row of 500 brings 2500, while a row of 3000 stays
    // as it is.
    for (const auto& stage : StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching))
        if (stage->reqLevel <= level) dearest = std::max(dearest, stage->entryChip);
    return std::max(count, static_cast<int>(dearest / 4));
}

Json Attendance::Stamp(Player& player) const {
    if (days.empty()) return {};
    const int64_t now = UnixNow(), today = now / DaytoSec;
    if (player.Get(Value::AttendanceDate) < today) {
        // The stored day counts stamps from 1, so it is also the index of the next row: of 7 rows,
        // 3 leads to the fourth and 7 back to the first. A missed day loses nothing.
        const auto next = static_cast<size_t>(player.Get(Value::AttendanceDay)) % days.size();  // the days that he has
        const Day& day  = *days[next];
        const int  paid = CountOf(day.type, day.count, player.Get(Value::Level));
        player.Set(Value::AttendanceDate, today);
        player.Set(Value::AttendanceDay, static_cast<int64_t>(next) + 1);
        // His level may rise before he looks again, and the book must still show what he got.
        player.Set(Value::AttendancePaid, paid);
        player.Pay(RewardOf(AttendanceRewardType(day.type), day.item, paid));
    }

    // After the last day a new book begins.
    const int     stamped  = static_cast<int>(player.Get(Value::AttendanceDay));
    // With 3 of 7 days stamped, the book expires four days after the next midnight, UTC.
    const int64_t tomorrow = (today + 1) * DaytoSec - now, left = (static_cast<int64_t>(days.size()) - stamped) * DaytoSec;
    Json          book, rewards;
    book.Set(Key::AttendanceDays, stamped)
        .Set(Key::RemainNextAttendanceTime, tomorrow)
        .Set(Key::RemainExpireAttendanceTime, tomorrow + left);
    for (const auto& one : days) {
        // This goes by the Day column but the stamp by position, so rows must be numbered from 1
        // in order.
        const int64_t count =
            one->day == stamped ? player.Get(Value::AttendancePaid) : CountOf(one->type, one->count, player.Get(Value::Level));
        rewards.Add(Json()
                        .Set(Key::AttendanceDays, one->day)
                        .Set(Key::RewardType, one->type)
                        .Set(Key::ItemID, one->item)
                        .Set(Key::ItemCount, count));
    }
    book.Set("ArrAttendanceReward", std::move(rewards));
    return book;
}

}  // namespace bowling
