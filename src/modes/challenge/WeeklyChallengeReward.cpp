/*
 * Loads the reward table into two maps by challenge ID, one for the node rewards and one for the
 * score rewards, and looks them up. Each table row feeds both maps, and the caller's flag picks
 * the one to read.
 */
#include "modes/challenge/WeeklyChallengeReward.h"

#include "core/Table.h"

namespace bowling {

RewardType WeeklyChallengeReward::GetRewardType(std::string_view text) {
    // The position in this list becomes the enum value, so its order must match RewardType. "Cash"
    // stands at index 3 and gives the value 3; empty text matches index 0.
    constexpr std::string_view names[] = {"", "Chip", "Ticket", "Cash", "Ball", "Item"};
    const auto                 found   = std::find(std::begin(names), std::end(names), text);
    return found == std::end(names) ? RewardType::None : static_cast<RewardType>(found - names);
}

void WeeklyChallengeReward::Load() {
    struct Row {
        int              id = 0;
        WeeklyRewardInfo node, score;
    };
    const auto type = [](WeeklyRewardInfo Row::*reward) {
        // The comma expression always reports success, so an unknown name becomes None and does
        // not count as a bad cell.
        return [reward](Row& row, std::string_view text) { return (row.*reward).eRewardType = GetRewardType(text), true; };
    };
    const auto number = [](WeeklyRewardInfo Row::*reward, int WeeklyRewardInfo::*member) {
        return [=](Row& row, std::string_view text) { return ReadCell(text, row.*reward.*member); };
    };
    m_DicWeeklyRewardInfo.clear();
    m_DicWeeklyScoreRewardInfo.clear();
    for (const auto& row : ReadTable<Row>(WeeklyChallengeReward_filename,
                                          {{"ID", &Row::id},
                                           {"RewardType", type(&Row::node)},
                                           {"RewardKey", number(&Row::node, &WeeklyRewardInfo::nRewardItemID)},
                                           {"RewardValue", number(&Row::node, &WeeklyRewardInfo::nRewardValue)},
                                           {"ScoreRewardType", type(&Row::score)},
                                           {"ScoreRewardKey", number(&Row::score, &WeeklyRewardInfo::nRewardItemID)},
                                           {"ScoreRewardValue", number(&Row::score, &WeeklyRewardInfo::nRewardValue)}})) {
        // The ID has its own column outside both rewards, so it is written into them before they
        // are copied into the maps.
        row->node.nID = row->score.nID = row->id;
        // Rows with the same ID are added in table order, which makes the first row the one that
        // front() returns.
        m_DicWeeklyRewardInfo[row->id].push_back(row->node);
        m_DicWeeklyScoreRewardInfo[row->id].push_back(row->score);
    }
}

const std::vector<WeeklyRewardInfo>* WeeklyChallengeReward::GetWeeklyRewardInfo(int nID, bool bScoreType) const {
    const Rewards& rewards = GetWeeklyRewardInfos(bScoreType);
    const auto     found   = rewards.find(nID);
    return found == rewards.end() ? nullptr : &found->second;
}

}  // namespace bowling
