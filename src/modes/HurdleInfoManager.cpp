/*
 * Loads the obstacle tables and looks their rows up by id. HurdleInfoManager keeps one shared row
 * for each id in two separate maps, while WeeklyChallengePos gathers every row of an id in a list.
 * Each load empties its maps before filling them, so it can be repeated. An unknown id gives a
 * null pointer, which callers have to check.
 */
#include "modes/HurdleInfoManager.h"

#include "core/Table.h"

namespace bowling {

template <class Map>
static typename Map::mapped_type Find(const Map& map, int key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : found->second;
}

void HurdleInfoManager::Load() {
    const auto isOne = [](HurdleInfo& row, std::string_view text) {
        int number = 0;
        // The comma yields true after the assignment, so a cell with 0 counts as read and merely
        // leaves isSave false; only an unreadable number fails.
        return ReadCell(text, number) && (row.isSave = number == 1, true);
    };
    m_dictHurdleInfo.clear();
    // Of several rows with the same id the first stays, as try_emplace does not overwrite.
    for (const auto& row : ReadTable<HurdleInfo>(hurdleinfo_filename, {{"ID", &HurdleInfo::id},
                                                                       {"ObstaclePresetID", &HurdleInfo::hurdleId},
                                                                       {"PinPresetID", &HurdleInfo::pinId},
                                                                       {"PinCount", &HurdleInfo::pinCount},
                                                                       {"IsSave", isOne}}))
        m_dictHurdleInfo.try_emplace(row->id, row);

    std::vector<Column<NewHurdleInfo>> columns{{"HurdleID", &NewHurdleInfo::ID},
                                               {"EventType", &NewHurdleInfo::EffectType},
                                               {"LoofType", &NewHurdleInfo::AniLoop},
                                               {"AniIndex", &NewHurdleInfo::AniIndex},
                                               {"ObjectScale", &NewHurdleInfo::ObjScale, 0.001}};
    static const std::string names[] = {"EffectValue1", "EffectValue2", "EffectValue3", "EffectTime1", "EffectTime2", "EffectTime3"};
    for (size_t i = 0; i < std::size(names); ++i)
        columns.push_back({names[i], [i](NewHurdleInfo& row, std::string_view text) {
                               // The first three names fill EffectValue, the rest EffectTime:
                               // index 4 is EffectTime2 and goes to EffectTime[1].
                               return ReadCell(text, (i < 3 ? row.EffectValue : row.EffectTime)[i % 3], 0.001);
                           }});
    m_dictNewHurdleInfo.clear();
    for (const auto& row : ReadTable<NewHurdleInfo>(newhurdleinfo_filename, columns)) m_dictNewHurdleInfo.try_emplace(row->ID, row);
}

// Replaces the whole map with a single row under id 0 that has ten pins; the new hurdles are left
// as they were.
void HurdleInfoManager::LoadOffLine() { m_dictHurdleInfo = {{0, std::make_shared<HurdleInfo>(HurdleInfo{.pinCount = 10})}}; }

std::shared_ptr<HurdleInfo>    HurdleInfoManager::GetHurdleInfo(int id) const { return Find(m_dictHurdleInfo, id); }
std::shared_ptr<NewHurdleInfo> HurdleInfoManager::GetNewHurdleInfo(int id) const { return Find(m_dictNewHurdleInfo, id); }

bool HurdleInfoManager::IsSavePath(int id) const {
    const auto preset = GetHurdleInfo(id);
    // An unknown id counts as not saved.
    return preset && preset->isSave;
}

void WeeklyChallengePos::Load() {
    using Place = WeeklyChallengePosInfo;
    m_DicWeeklyChallengePos.clear();
    for (const auto& row : ReadTable<Place>(
             WCClearScore_filename, {{"ID", &Place::nID}, {"ObstaclePresetID", &Place::nObstaclePresetID}, {"PosIndex", &Place::nPosIndex}}))
        m_DicWeeklyChallengePos[row->nID].push_back(*row);
}

const std::vector<WeeklyChallengePosInfo>* WeeklyChallengePos::GetWeeklyChallengePos(int nID) const {
    const auto found = m_DicWeeklyChallengePos.find(nID);
    // Points into the map itself, so it holds only until the next Load clears it. The shared rows
    // of HurdleInfoManager outlive a reload.
    return found == m_DicWeeklyChallengePos.end() ? nullptr : &found->second;
}

}  // namespace bowling
