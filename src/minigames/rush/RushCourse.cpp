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

/// One lane at its best: what can have been taken up to each row, whichever layout it has.
std::vector<Worth> RowsOf(RushCourse::Choice choice) {
    std::vector<Worth> best(static_cast<size_t>(RushCourse::LaneLength / RushCourse::RowLength));
    for (int layout = choice.first; layout <= choice.last; ++layout) {
        std::vector<Worth> rows(best.size());
        for (const auto& [place, ids] : RolltheBallHurdleInfoManager::Instance()->GetHurdlePosition(layout)) {
            const Worth  worth = BestOf(ids);
            const size_t row   = static_cast<size_t>(std::max(place - 1, 0) / 6);
            if (row >= rows.size()) continue;
            rows[row].pins += worth.pins;
            rows[row].chips += worth.chips;
            best[row].isArrow |= worth.isArrow;
        }
        int pins = 0, chips = 0;
        for (size_t row = 0; row < rows.size(); ++row) {
            best[row].pins  = std::max(best[row].pins, pins += rows[row].pins);
            best[row].chips = std::max(best[row].chips, chips += rows[row].chips);
        }
    }
    return best;
}

}  // namespace

/// The game counts the whole metres of each lane and drops the rest.
static float LongestWay(int metres) {
    return static_cast<float>(metres) * RushCourse::LaneLength / (RushCourse::LaneLength - 1) + 1;
}

RushScore::Reached RushScore::Most(double seconds, int metres) {
    constexpr float    LongestRun = 15 * 60;  // seconds; a good player lasts one or two minutes, rarely more than three
    constexpr float    Step       = 0.02f;
    constexpr float    Ahead      = 2.8f;  // so far beyond the first lane's beginning lies what the ball can touch at the start
    const float        end        = LongestWay(metres);
    RushCourse         course;
    RushSpeed          speed;
    std::vector<Worth> rows = RowsOf(course.Next());
    Reached            most, before;  // the second on the lanes before this one
    float              way = 0, lane = 0;
    size_t             row = 0;
    speed.Start();
    for (double time = 0; time < std::min<double>(seconds, LongestRun) && way < end; time += Step) {
        speed.Advance(Step);
        way = std::min(way + speed.Now() * RushSpeed::Unit * Step, end);
        while (lane + RushCourse::FirstRow + RushCourse::RowLength * static_cast<float>(row) < way + Ahead) {
            most.pins  = before.pins + rows[row].pins;
            most.chips = before.chips + rows[row].chips;
            if (rows[row].isArrow) speed.Ride();
            if (++row < rows.size()) continue;
            lane += RushCourse::LaneLength;
            rows   = RowsOf(course.Next());
            row    = 0;
            before = most;
        }
    }
    most.distance = std::min(static_cast<int>(way), metres);
    return most;
}

}  // namespace bowling
