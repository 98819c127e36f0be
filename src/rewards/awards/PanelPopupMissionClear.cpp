/*
 * Shows what cleared missions have earned and how far the player is along the row of mission
 * rewards. OnIn takes the untold rewards, sums them by kind for the prizes, then places one slot
 * per mission reward between two end points. Copies from an earlier opening are destroyed before
 * new ones are made.
 */
#include "rewards/awards/PanelPopupMissionClear.h"

#include "core/UILocalizationManager.h"
#include "data/awards/MissionManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupMissionClear, UIPopupPanel)

void PanelPopupMissionClear::OnIn(bool) {
    MissionManager& missions = *MissionManager::Instance();
    ShowPrizes(missions.TakeUntold());
    for (const Ref<Object>& old : m_listRewardSlot) old->Destroy();
    m_listRewardSlot.clear();
    // The slot is only a pattern: AddSlot copies it and switches each copy on.
    slot->SetActive(false);
    const auto rows  = missions.MissionRewardInfos();
    const int  count = static_cast<int>(rows.size()), reached = missions.CurrentProgress();
    // Sequences count from 1, so step 3 of 5 gives 2 / 4 = 0.5. A single row shows as full.
    progress->SetValue(count > 1 ? static_cast<float>(reached - 1) / static_cast<float>(count - 1) : 1);
    for (const auto& row : rows) AddSlot(*row, count, row->sequence == reached);
}

/// Each kind once, however many missions have brought it.
void PanelPopupMissionClear::ShowPrizes(const std::vector<std::shared_ptr<MissionRewardInfo>>& earned) {
    constexpr float                                                 MostInFullSize = 3;
    std::map<std::pair<CommonDefine::RewardCostType, int>, int64_t> sums;
    // Rewards with the same type and item add up: 50 and 30 of one kind become one prize of 80.
    for (const auto& reward : earned) sums[{reward->rewardType(), reward->itemId()}] += reward->amount();
    // The exchange leaves m_prizes empty for the new copies while the old ones are destroyed.
    for (const Ref<Object>& old : std::exchange(m_prizes, {})) old->Destroy();
    prize->SetActive(false);
    for (const auto& [kind, amount] : sums) {
        Object* const one = m_prizes.emplace_back(prize->Copy(prizes));
        one->SetActive(true);
        UIUtility::SetRewardImage(kind.first, kind.second, one->FindBelow("icon")->Get<Sprite>(),
                                  one->FindBelow("ball")->Get<Picture>());
        one->FindBelow("amount")->Get<Label>()->SetText(LocalMgr::Get("NumberX", amount));
    }
    // Up to three kinds keep full size; six are scaled to 3 / 6 = 0.5. Counting at least one
    // avoids a division by zero when nothing was earned.
    const float scale = std::min(1.f, MostInFullSize / static_cast<float>(std::max<size_t>(sums.size(), 1)));
    prizes->SetLocalScale({scale, scale, 1});
}

void PanelPopupMissionClear::AddSlot(const MissionRewardInfo& row, int count, bool isReached) {
    // The same spacing as the progress bar: row 1 of 5 sits at the start, row 2 at a quarter, row
    // 5 at the end. A lone row stays at the start.
    const float way = count > 1 ? static_cast<float>(row.sequence - 1) / static_cast<float>(count - 1) : 0;
    Object*     one = slot->Copy(graph);
    one->SetLocalPosition(Lerp(start->LocalPosition(), end->LocalPosition(), way));
    one->SetActive(true);
    UIUtility::SetRewardImage(row.rewardType(), row.itemId(), one->FindBelow("icon")->Get<Sprite>(), nullptr);
    one->FindBelow("reached")->SetActive(isReached);
    m_listRewardSlot.emplace_back(one);
}

}  // namespace bowling
