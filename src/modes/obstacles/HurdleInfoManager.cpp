/*
 * Reads the tables of frames, obstacles and places into maps by ID and answers lookups from them.
 * A frame's preset ID leads to its HurdleInfo and, in WeeklyChallengePos, to the list of sets that
 * stand on its lane. Load has to run before the lookups: an ID that is not in the map gives none,
 * not an error.
 */
#include "modes/obstacles/HurdleInfoManager.h"

#include "core/Table.h"

namespace bowling {

void HurdleInfoManager::Load() {
    m_dictHurdleInfo = ReadTable<HurdleInfo>(hurdleinfo_filename, &HurdleInfo::id,
                                             {{"ID", &HurdleInfo::id},
                                              {"ObstaclePresetID", &HurdleInfo::hurdleId},
                                              {"PinPresetID", &HurdleInfo::pinId},
                                              {"PinCount", &HurdleInfo::pinCount},
                                              {"IsSave", Flag(&HurdleInfo::isSave, 1)}});

    // ObjectScale is written in thousandths: 1500 in the table becomes a scale of 1.5.
    std::vector<Column<NewHurdleInfo>> columns{{"HurdleID", &NewHurdleInfo::ID},
                                               {"EventType", &NewHurdleInfo::EffectType},
                                               {"LoofType", &NewHurdleInfo::AniLoop},
                                               {"AniIndex", &NewHurdleInfo::AniIndex},
                                               {"ObjectScale", &NewHurdleInfo::ObjScale, 0.001}};
    static const std::string           names[] = {"EffectValue1", "EffectValue2", "EffectValue3",
                                                  "EffectTime1",  "EffectTime2",  "EffectTime3"};
    // Below 3 the index picks a value, from 3 on a time, and i % 3 is the slot: EffectTime2 has i
    // = 4 and lands in EffectTime[1]. The order of names must stay as it is.
    for (size_t i = 0; i < std::size(names); ++i)
        columns.push_back({names[i], [i](NewHurdleInfo& row, std::string_view text) {
                               // i is captured by value because the readers run in ReadTable,
                               // after this loop has ended.
                               return ReadCell(text, (i < 3 ? row.EffectValue : row.EffectTime)[i % 3], 0.001);
                           }});
    m_dictNewHurdleInfo = ReadTable(newhurdleinfo_filename, &NewHurdleInfo::ID, columns);
}

// Only ID 0 can be found afterwards. Its hurdleId and pinId stay 0, and the table of new obstacles
// is not touched.
void HurdleInfoManager::LoadOffLine() { m_dictHurdleInfo = {{0, std::make_shared<HurdleInfo>(HurdleInfo{.pinCount = 10})}}; }

std::shared_ptr<HurdleInfo>    HurdleInfoManager::GetHurdleInfo(int id) const { return FindRow(m_dictHurdleInfo, id); }
std::shared_ptr<NewHurdleInfo> HurdleInfoManager::GetNewHurdleInfo(int id) const { return FindRow(m_dictNewHurdleInfo, id); }

bool HurdleInfoManager::IsSavePath(int id) const {
    const auto preset = GetHurdleInfo(id);
    // An unknown preset counts as one that is not to be saved.
    return preset && preset->isSave;
}

void WeeklyChallengePos::Load() {
    using Place = WeeklyChallengePosInfo;
    // Rows are appended to their ID below, so a second Load without this would list each set
    // twice.
    m_DicWeeklyChallengePos.clear();
    for (const auto& row : ReadTable<Place>(
             WCClearScore_filename,
             {{"ID", &Place::nID}, {"ObstaclePresetID", &Place::nObstaclePresetID}, {"PosIndex", &Place::nPosIndex}}))
        m_DicWeeklyChallengePos[row->nID].push_back(*row);
}

const std::vector<WeeklyChallengePosInfo>* WeeklyChallengePos::GetWeeklyChallengePos(int nID) const {
    const auto found = m_DicWeeklyChallengePos.find(nID);
    // The pointer leads into the map and holds only until the next Load.
    return found == m_DicWeeklyChallengePos.end() ? nullptr : &found->second;
}

}  // namespace bowling
