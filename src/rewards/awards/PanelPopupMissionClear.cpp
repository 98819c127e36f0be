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
    const MissionManager& missions = *MissionManager::Instance();
    if (const auto reward = missions.CurrentRewardInfo()) {
        UIUtility::SetRewardImage(reward->rewardType(), reward->itemId(), spriteReward, texBall);
        labelReward->SetText(LocalMgr::Get("NumberX", reward->amount()));
    }
    for (const Ref<Object>& old : m_listRewardSlot) old->Destroy();
    m_listRewardSlot.clear();
    slot->SetActive(false);
    const auto rows  = missions.MissionRewardInfos();
    const int  count = static_cast<int>(rows.size()), reached = missions.CurrentProgress();
    progress->SetValue(count > 1 ? static_cast<float>(reached - 1) / static_cast<float>(count - 1) : 1);
    for (const auto& row : rows) AddSlot(*row, count, row->sequence == reached);
}

void PanelPopupMissionClear::AddSlot(const MissionRewardInfo& row, int count, bool isReached) {
    const float way = count > 1 ? static_cast<float>(row.sequence - 1) / static_cast<float>(count - 1) : 0;
    Object*     one = slot->Copy(graph);
    one->SetLocalPosition(Lerp(start->LocalPosition(), end->LocalPosition(), way));
    one->SetActive(true);
    UIUtility::SetRewardImage(row.rewardType(), row.itemId(), one->FindBelow("icon")->Get<Sprite>(), nullptr);
    one->FindBelow("reached")->SetActive(isReached);
    m_listRewardSlot.emplace_back(one);
}

}  // namespace bowling
