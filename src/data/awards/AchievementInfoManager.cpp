/*
 * Loads the achievements from two design tables and answers questions about them: by id, in
 * display order, and by the stage played. Load has to run before the lookups find anything, and it
 * may run again, since it empties the map first. Reward amounts stay in the map as the table gives
 * them; a running trial changes them only when they are asked for.
 */
#include "data/awards/AchievementInfoManager.h"

#include "core/CommonDefine.h"
#include "core/DesignDataLocalization.h"
#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "core/UILocalizationManager.h"
#include "data/awards/AchievementManager.h"
#include "services/ABTestManager.h"

#include <cmath>

namespace bowling {

using CommonDefine::RewardCostType;

int AchievementInfo::rewardAmount() const { return AmountFor(ABTestManager::Instance()->GetRewardAchievement()); }

int AchievementInfo::AmountFor(bool isInTrial) const {
    if (!isInTrial) return rewardAmountVaue;
    const float changed = ShardConfigInfo::Instance()->ABTest_Achievement_RewardPercent() * static_cast<float>(rewardAmountVaue);
    // Other rewards have their fractions rounded up, so that small amounts do not lose by the
    // factor: 7.2 becomes 7.7 and then 8.
    if (rewardType != RewardCostType::Chip) return static_cast<int>(std::nearbyint(changed + 0.5f));
    const int chips = static_cast<int>(changed);
    // Chips lose their fraction, and from 50 on the last two digits go up to the next hundred:
    // 1230 stays 1230, while 1270 becomes 1270 + 100 - 70 = 1300.
    return chips % 100 < 50 ? chips : chips + 100 - chips % 100;
}

std::string AchievementInfo::iconUrl() const { return LocalMgr::Get("Achievement_IconUrl", iconFilename); }

std::string_view AchievementInfo::rewardIconSpriteName() const {
    if (rewardType == RewardCostType::Gold) return "CashBig";
    // Every type other than Gold and Ticket gets the chip's picture.
    return rewardType == RewardCostType::Ticket ? "AchievementTicket" : "Chip";
}

void AchievementInfoManager::Load() {
    struct Definition {
        std::string                   id;
        CommonDefine::AchievementType type = CommonDefine::AchievementType::Invalid;
    };
    // Filled before the achievements are read, because their DefineID column refers to these rows.
    // If an ID comes twice, the first row wins.
    std::map<std::string, CommonDefine::AchievementType> types;
    for (const auto& row :
         ReadTable<Definition>("New_RefAchievementDef.xts", {{"ID", &Definition::id}, {"TypeID", &Definition::type}}))
        types.try_emplace(row->id, row->type);

    using Row         = AchievementInfo;
    // An unknown DefineID does not count as a reading error: the row is given the type Invalid,
    // and the result is true all the same.
    const auto typeOf = [&types](Row& row, std::string_view text) {
        const auto found    = types.find(std::string(text));
        row.achievementType = found == types.end() ? CommonDefine::AchievementType::Invalid : found->second;
        return true;
    };
    m_dictAchievementInfo.clear();
    for (const auto& row : ReadTable<Row>("New_RefAchievement.xts", {{"ID", &Row::id},
                                                                     {"IconFilename", &Row::iconFilename},
                                                                     {"DefineID", typeOf},
                                                                     {"TargetValue", &Row::targetCount},
                                                                     {"RewardType", &Row::rewardType},
                                                                     {"RewardItemID", &Row::rewardItemId},
                                                                     {"RewardAmount", &Row::rewardAmountVaue},
                                                                     {"Title", &Row::title},
                                                                     {"Description", &Row::description},
                                                                     {"Sort", &Row::sort},
                                                                     {"ProgressType", Flag(&Row::isProgressType, 1)},
                                                                     {"PopupOnOff", Flag(&Row::isShowPopup, 1)},
                                                                     {"CanRecvReward_OSType", [](Row&row, std::string_view text) {
                                                                          // The answer for this platform goes into the row and
                                                                          // not into the result, so an achievement whose
                                                                          // reward cannot be had here is still listed.
                                                                          row.canRecvReward = CommonDefine::IsValidOsType(text);
                                                                          return true;
                                                                      }}})) {
        // A row with the id 12 and no picture of its own gets icon12.
        if (row->iconFilename.empty()) row->iconFilename = "icon" + row->id;
        // The table holds keys here, and the texts replace them. They stay in the language of this
        // moment until Load runs again, whereas iconUrl looks up its text at each call.
        row->title       = DesignDataLocalization::Instance()->Get(row->title);
        row->description = DesignDataLocalization::Instance()->Get(row->description);
        m_dictAchievementInfo.try_emplace(row->id, row);
    }
    // Has to wait until the map is full, as the list of progress is renewed on the strength of the
    // new definitions.
    AchievementManager::Instance()->RefreshProgressAchievementList();
}

std::vector<AchievementInfoManager::Achievement> AchievementInfoManager::GetAchievement() const {
    std::vector<Achievement> sorted;
    for (const auto& [id, achievement] : m_dictAchievementInfo) sorted.push_back(achievement);
    // Being stable, the sort leaves achievements with equal Sort values in the order of the map,
    // so the list does not change between calls.
    std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) { return a->sort < b->sort; });
    return sorted;
}

AchievementInfoManager::Achievement AchievementInfoManager::GetAchievement(const std::string& id) const {
    const auto found = m_dictAchievementInfo.find(id);
    // An unknown id gives null, which callers have to expect.
    return found == m_dictAchievementInfo.end() ? nullptr : found->second;
}

CommonDefine::AchievementType AchievementInfoManager::DeedOfStage(int stageId) {
    using Type                              = CommonDefine::AchievementType;
    // Some stages share a deed: 41 counts as stage 2 and 42 as stage 7. A stage that is not in the
    // list, such as 11, gives Invalid.
    static const std::map<int, Type> stages = {
        {1, Type::PlayAtStage1},  {2, Type::PlayAtStage2},   {3, Type::PlayAtStage3},   {4, Type::PlayAtStage4},
        {5, Type::PlayAtStage5},  {6, Type::PlayAtStage6},   {7, Type::PlayAtStage7},   {8, Type::PlayAtStage8},
        {9, Type::PlayAtStage9},  {10, Type::PlayAtStage10}, {22, Type::PlayAtStage22}, {41, Type::PlayAtStage2},
        {42, Type::PlayAtStage7}, {51, Type::PlayAtStage51}, {52, Type::PlayAtStage52}, {53, Type::PlayAtStage53}};
    const auto found = stages.find(stageId);
    return found == stages.end() ? Type::Invalid : found->second;
}

}  // namespace bowling
