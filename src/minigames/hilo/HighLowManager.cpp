/*
 * Reads the fees and prizes of hi-lo into two maps and answers lookups from them. Load must run
 * before the getters, which otherwise find nothing.
 */
#include "minigames/hilo/HighLowManager.h"

#include "core/Table.h"

namespace bowling {

namespace {
struct HiLowRow {
    int section = 1, step = 1, entryFee = 0, rewardChip = 0;
};
}  // namespace

void HighLowManager::Load() {
    using Row = HiLowRow;
    m_dicEntryFee.clear();
    m_dicRewardChip.clear();
    for (const auto& row : ReadTable<Row>("New_RefHiLow.xts", {{"SectionID", &Row::section},
                                                               {"StepID", &Row::step},
                                                               {"EntryFee", &Row::entryFee},
                                                               {"RewardChip", &Row::rewardChip}})) {
        // Rows of a section may repeat its fee: the first one above zero stays, so 0, 500, 600
        // gives 500. Prizes are kept alike by section and step, and what is not above zero is left
        // out, so that the getters report it as absent.
        if (row->entryFee > 0) m_dicEntryFee.try_emplace(row->section, row->entryFee);
        if (row->rewardChip > 0) m_dicRewardChip.try_emplace({row->section, row->step}, row->rewardChip);
    }
}

int HighLowManager::GetentryFee(int type) const {
    const auto fee = m_dicEntryFee.find(type);
    return fee == m_dicEntryFee.end() ? 0 : fee->second;
}
int HighLowManager::GetrewardChip(int sectionId, int stepId) const {
    const auto reward = m_dicRewardChip.find({sectionId, stepId});
    return reward == m_dicRewardChip.end() ? -1 : reward->second;
}

}  // namespace bowling
