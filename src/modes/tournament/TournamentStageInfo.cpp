/*
 * Reads the table of cups and finds rows in it by number. Rows are shared pointers, so whoever
 * holds one sees a user count that is set later, and keeps his row even when the list is replaced.
 * Names are stored as keys and turned into text when asked for.
 */
#include "modes/tournament/TournamentStageInfo.h"

#include "core/DesignDataLocalization.h"
#include "core/Table.h"

namespace bowling {

std::string TournamentStageInfo::strCodeName() const { return DesignDataLocalization::Instance()->Get(strNameKey); }

void TournamentStageInfoManager::Load() {
    using Info       = TournamentStageInfo;
    // Each pair ties a column heading to the field that it fills. nUserCount has no column, since
    // it comes in through SetUserCount.
    m_listStageInfos = ReadTable<Info>(stageinfo_filename, {{"ID", &Info::nID},
                                                            {"CodeName", &Info::strNameKey},
                                                            {"RoundCnt", &Info::nRoundCnt},
                                                            {"FrameCnt", &Info::nFrameCnt},
                                                            {"Round1_EntryFee", &Info::nRound1_EntryFee},
                                                            {"Round1_Prize", &Info::nRound1_Prize},
                                                            {"Round2_EntryFee", &Info::nRound2_EntryFee},
                                                            {"Round2_ChampionPrize", &Info::nRound2_ChampionPrize},
                                                            {"Round2_RunnerUpPrize", &Info::nRound2_RunnerupPrize},
                                                            {"QuestionBoxProb", &Info::nQuestionBoxProb},
                                                            {"MaxQuestionBoxCnt", &Info::nMaxQuestionBoxCnt},
                                                            {"Stage_BG", &Info::nStage_BG},
                                                            {"Stage_Title", &Info::nStage_Title},
                                                            {"ViewOrder", &Info::nViewOrder},
                                                            {"AssetID", &Info::strAssetID},
                                                            {"GainExp", &Info::nGainExp},
                                                            {"DefeatExpRate", &Info::nDefeatExpRate},
                                                            {"ReqLevel", &Info::nReqLevel}});
}

// Searches from the front, so of two rows with the same number the first one counts.
TournamentStageInfoManager::Row TournamentStageInfoManager::Find(int id) const {
    const auto found = std::ranges::find(m_listStageInfos, id, [](const Row& row) { return row->nID; });
    return found == m_listStageInfos.end() ? nullptr : *found;
}

TournamentStageInfoManager::Row TournamentStageInfoManager::GetStageInfo(int id) const {
    const Row row = Find(id);
    // With cups 3 and 7 loaded, 7 gives its own row and 5 gives that of cup 3; an empty list gives
    // null.
    return row || m_listStageInfos.empty() ? row : m_listStageInfos.front();
}

void TournamentStageInfoManager::SetUserCount(int id, int count) {
    // Find and not GetStageInfo: the count for an unknown cup is dropped instead of landing on the
    // first one.
    if (const Row row = Find(id)) row->nUserCount = count;
}

}  // namespace bowling
