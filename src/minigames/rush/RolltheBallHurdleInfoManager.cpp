/*
 * Reads two tables into maps, one with the things at each place of a lane layout, one with the
 * stretches of a run, and answers lookups from them. Until Load has run, lookups find only an
 * empty layout or a default stretch.
 */
#include "minigames/rush/RolltheBallHurdleInfoManager.h"

#include "core/Table.h"

namespace bowling {

namespace {

struct PlaceRow {
    int              LaneID = 0, POSID = 0;
    std::vector<int> ObjectID;
};

}  // namespace

void RolltheBallHurdleInfoManager::Load() {
    // Lets Load run again without keeping old rows. References that GetHurdlePosition gave out
    // earlier end here.
    m_dictHurdleInfo.clear();
    for (const auto& place : ReadTable<PlaceRow>(
             "New_RefBSpos.xts", {{"LaneID", &PlaceRow::LaneID}, {"POSID", &PlaceRow::POSID}, {"ObjectID", &PlaceRow::ObjectID}}))
        if (!place->ObjectID.empty()) m_dictHurdleInfo[place->LaneID][place->POSID] = place->ObjectID;

    using Lane = BowlingRushLaneInfo;
    m_dictLaneInfo.clear();
    // RushCourse counts stretches from 1 up to the number of entries, so NO has to run without
    // gaps.
    for (const auto& lane : ReadTable<Lane>("New_RefBSLaneInfo.xts", {{"NO", &Lane::NO},
                                                                      {"LaneAmount", &Lane::laneAmount},
                                                                      {"LaneID_Min", &Lane::laneID_Min},
                                                                      {"LaneID_Max", &Lane::laneID_Max},
                                                                      {"FixRandom", Flag(&Lane::isFixRandom, 1)}}))
        m_dictLaneInfo[lane->NO] = *lane;
}

const RolltheBallHurdleInfoManager::Layout& RolltheBallHurdleInfoManager::GetHurdlePosition(int laneId) const {
    // Static, so that the reference stays valid for an unknown lane too.
    static const Layout empty;
    const auto          found = m_dictHurdleInfo.find(laneId);
    return found == m_dictHurdleInfo.end() ? empty : found->second;
}

BowlingRushLaneInfo RolltheBallHurdleInfoManager::GetLaninfo(int id) const {
    const auto found = m_dictLaneInfo.find(id);
    // An unknown number gives the defaults: one lane, not random, which RushCourse turns into
    // layout 1 + 1 - 1 = 1.
    return found == m_dictLaneInfo.end() ? BowlingRushLaneInfo{} : found->second;
}

}  // namespace bowling
