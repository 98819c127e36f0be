/*
 * Sorts the reward table into four sections and hands out copies of them. Rewards and weights sit
 * in two parallel arrays of lists, filled together by Load, so the same place in both means the
 * same row.
 */
#include "minigames/wheel/RouletteInfoManager.h"

#include "core/ShardConfigInfo.h"
#include "core/Table.h"

namespace bowling {

namespace {
struct Row : CReward {
    size_t section = 0;
    int    chance  = 0;
};
/// The table names them.
bool ReadType(Row& row, std::string_view text) {
    int number = 0;
    // The current type only selects which enum's names are searched; its value does not matter.
    if (!ReadEnum(text, EnumNames(row.Type), number)) return false;
    row.Type = static_cast<RewardType>(number);
    return true;
}
}  // namespace

void RouletteInfoManager::Load() {
    for (auto& rewards : m_listReward) rewards.clear();
    for (auto& chances : m_listChance) chances.clear();
    for (const auto& row : ReadTable<Row>("New_RefRouletteRewardInfo.xts", {{"SectionID", &Row::section},
                                                                            {"RewardType", ReadType},
                                                                            {"RewardKey", &Row::Key},
                                                                            {"RewardValue", &Row::Value},
                                                                            {"Probability", &Row::chance}})) {
        // Sections count from 1. The number is unsigned, so section 0 wraps to a huge value and
        // this one test drops it along with 5 and above.
        if (row->section - 1 >= m_listReward.size()) continue;
        // Only the CReward part of the row is kept here; its chance goes into the other list.
        m_listReward[row->section - 1].push_back(*row);
        m_listChance[row->section - 1].push_back(row->chance);
    }
}

std::vector<CReward> RouletteInfoManager::GetRewardInfos(eRouletteType eSectionID) const {
    return m_listReward.at(static_cast<size_t>(eSectionID) - 1);
}
std::vector<int> RouletteInfoManager::GetChances(eRouletteType eSectionID) const {
    return m_listChance.at(static_cast<size_t>(eSectionID) - 1);
}
std::vector<CReward> RouletteInfoManager::GetRewardInfos(eRouletteType eSectionID, RewardType eRewardType) const {
    // Every section but Ball is answered from Char, SpinFree and Spin included.
    auto rewards = GetRewardInfos(eSectionID == eRouletteType::Ball ? eSectionID : eRouletteType::Char);
    std::erase_if(rewards, [=](const CReward& reward) { return reward.Type != eRewardType; });
    return rewards;
}
int RouletteInfoManager::NeedCash() const { return ShardConfigInfo::Instance()->RouletteCost(); }

}  // namespace bowling
