/*
 * Reads the table of layouts on first use and answers from memory afterwards; each query calls
 * Load itself, so callers need no set order.
 */
#include "modes/stages/TrickShotInfo.h"

#include "core/Table.h"

#include <list>

namespace bowling {

void TrickShotInfoManager::Load() {
    if (m_LoadComplete) return;
    // A list does not move its strings as it grows, so a column that points to its name stays
    // valid.
    std::list<std::string>             names;
    std::vector<Column<TrickShotInfo>> columns{{"LaneID", &TrickShotInfo::LaneID}, {"Difficulty", &TrickShotInfo::Difficulty}};
    const auto                         add = [&](const std::string& before, const char* after, auto member) {
        // A default row gives the array's size: the columns run from Pin1PosID to Pin10PosID and
        // from Obstacle1ID to Obstacle5ID.
        for (size_t i = 0; i < (TrickShotInfo().*member).size(); ++i)
            columns.push_back({names.emplace_back(before + std::to_string(i + 1) + after),
                               [=](TrickShotInfo& row, std::string_view text) { return ReadCell(text, (row.*member)[i]); }});
    };
    add("Pin", "PosID", &TrickShotInfo::PinPos);
    add("Obstacle", "ID", &TrickShotInfo::Obstacle);
    add("Obstacle", "PosID", &TrickShotInfo::ObstaclePos);
    m_dictInfos    = ReadTable(trickshotinfo_filename, &TrickShotInfo::LaneID, columns);
    // Set whatever ReadTable returned, so an empty table is not read again.
    m_LoadComplete = true;
}

std::shared_ptr<TrickShotInfo> TrickShotInfoManager::GetTrickShotInfo(int laneID) {
    Load();
    return FindRow(m_dictInfos, laneID);
}

std::vector<int> TrickShotInfoManager::LanesUpTo(int difficulty) {
    Load();
    std::vector<int> lanes;
    for (const auto& [id, info] : m_dictInfos)
        if (info->Difficulty <= difficulty) lanes.push_back(id);
    return lanes;
}

const std::array<int, 10>* TrickShotInfoManager::GetPinPos(int laneID) {
    const auto info = GetTrickShotInfo(laneID);
    // Null for an unknown lane; otherwise it points into the row, which the caller does not own.
    return info ? &info->PinPos : nullptr;
}

}  // namespace bowling
