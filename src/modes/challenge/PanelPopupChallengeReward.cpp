/*
 * Rebuilds the list of challenge rewards each time the popup comes in. The old copies are
 * destroyed first, then each challenge with rewards gets a copy of the hidden template.
 */
#include "modes/challenge/PanelPopupChallengeReward.h"

#include "modes/challenge/PanelPopupChallengeRankingRewardSlot.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PanelPopupChallengeReward, UIPopupPanel)

void PanelPopupChallengeReward::OnIn(bool) {
    originalObject->SetActive(false);
    for (const Ref<Object>& slot : m_listSlot) slot->Destroy();
    m_listSlot.clear();
    const size_t cleared = WeeklyChallengeInfo::Instance()->DicWeeklyChallengeState().size();
    for (const auto& [challenge, rewards] :
         WeeklyChallengeReward::Instance()->GetWeeklyRewardInfos(ABTestManager::Instance()->GetChallengeNewRewardEnable())) {
        // Skipped before a slot is made, since front() needs at least one reward.
        if (rewards.empty()) continue;
        Object* const slot = m_listSlot.emplace_back(originalObject->Owner()->Copy(uiTable));
        slot->SetActive(true);
        // The new slot is already counted: with 3 states, slots 1 to 3 show as cleared and slot 4
        // does not.
        slot->Get<PanelPopupChallengeRankingRewardSlot>()->Play(m_listSlot.size() <= cleared, challenge, rewards.front());
    }
}

}  // namespace bowling
