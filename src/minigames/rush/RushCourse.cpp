#include "minigames/rush/RushCourse.h"

#include "core/ShardConfigInfo.h"
#include "minigames/rush/RushSpeed.h"

namespace bowling {

RushCourse::Choice RushCourse::Next() {
    const auto& tables = *RolltheBallHurdleInfoManager::Instance();
    if (++laid > stretch.laneAmount) {
        number  = std::min(number + 1, std::max(tables.GetDicLaneInfoLength(), 1));  // the last one goes on for ever
        laid    = 1;
        stretch = tables.GetLaninfo(number);
    }
    if (stretch.isFixRandom) return {stretch.laneID_Min, std::max(stretch.laneID_Min, stretch.laneID_Max)};
    const int layout = stretch.laneID_Min + laid - 1;
    return {layout, layout};
}

int RushScore::OfDistance(int metres) {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const float            factor =
        std::pow(static_cast<float>(config.BowlingRush_distance_scrore_1()), config.BowlingRush_distance_scrore_2());
    return static_cast<int>(std::nearbyint(static_cast<float>(metres) * factor));  // halves go to the even neighbour
}

namespace {

/// What things of the lane are worth to whoever counts; all others only stand in the way.
struct Worth {
    int  id, pins, chips;
    bool isArrow;
};
constexpr Worth Worths[] = {{2, 0, 0, true}, {201, 1, 0, false}, {202, 0, 1, false}, {203, 6, 0, false}};

/// The best that can lie there.
Worth BestOf(const std::vector<int>& ids) {
    Worth best{};
    for (const Worth& one : Worths)
        if (std::ranges::count(ids, one.id))
            best = {0, std::max(best.pins, one.pins), std::max(best.chips, one.chips), best.isArrow || one.isArrow};
    return best;
}

/// One lane at its best, row by row.
std::vector<Worth> RowsOf(RushCourse::Choice choice) {
    std::vector<Worth> best(static_cast<size_t>(RushCourse::LaneLength / RushCourse::RowLength));
    int                most = -1;
    for (int layout = choice.first; layout <= choice.last; ++layout) {
        std::vector<Worth> rows(best.size());
        int                sum = 0;
        for (const auto& [place, ids] : RolltheBallHurdleInfoManager::Instance()->GetHurdlePosition(layout)) {
            const Worth  worth = BestOf(ids);
            const size_t row   = static_cast<size_t>(std::max(place - 1, 0) / 6);
            if (row >= rows.size()) continue;
            rows[row].pins += worth.pins;
            rows[row].chips += worth.chips;
            rows[row].isArrow |= worth.isArrow;
            sum += worth.pins + worth.chips;
        }
        if (sum > most) most = sum, best = std::move(rows);
    }
    return best;
}

}  // namespace

RushScore::Reached RushScore::Most(double seconds) {
    constexpr float    LongestRun = 60 * 60, Step = 0.02f;
    constexpr float    Ahead = 2.8f;  // so far beyond the first lane's beginning lies what the ball can touch at the start
    RushCourse         course;
    RushSpeed          speed;
    std::vector<Worth> rows = RowsOf(course.Next());
    Reached            most;
    float              way = 0, lane = 0;
    size_t             row = 0;
    speed.Start();
    for (double time = 0; time < std::min<double>(seconds, LongestRun); time += Step) {
        speed.Advance(Step);
        way += speed.Now() * RushSpeed::Unit * Step;
        while (lane + RushCourse::FirstRow + RushCourse::RowLength * static_cast<float>(row) < way + Ahead) {
            most.pins += rows[row].pins;
            most.chips += rows[row].chips;
            if (rows[row].isArrow) speed.Ride();
            if (++row < rows.size()) continue;
            lane += RushCourse::LaneLength;
            rows = RowsOf(course.Next());
            row  = 0;
        }
    }
    most.distance = static_cast<int>(way);
    return most;
}

}  // namespace bowling
