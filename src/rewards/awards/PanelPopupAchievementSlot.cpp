/*
 * Fills one row of the achievement list: texts, picture, reward and either progress or the done
 * mark. Play can be called again on the same row, so it sets both the shown and the hidden state
 * each time.
 */
#include "rewards/awards/PanelPopupAchievementSlot.h"

#include "core/CommonDefine.h"
#include "core/UILocalizationManager.h"
#include "data/awards/AchievementManager.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "rewards/awards/AwardIcon.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupAchievementSlot, Component)

void PanelPopupAchievementSlot::Play(const AchievementInfo& info) {
    texIcon->Show(info);
    title->SetText(info.title);
    text->SetText(info.description);
    const bool isCleared = AchievementManager::Instance()->IsClear(info.id);
    UpdateProgress(info, isCleared);
    done->SetActive(isCleared);
    // The prize is marked only while it can still be earned; a cleared row shows the done mark
    // instead.
    prize->SetActive(!isCleared && info.canRecvReward);
    Owner()->Get<Widget>()->shape = isCleared ? "rowDone" : "row";
    amount->SetText(LocalMgr::Get("NumberX", info.rewardAmount()));
    UIUtility::SetRewardImage(info.rewardType, info.rewardItemId, reward, texBall);
}

void PanelPopupAchievementSlot::UpdateProgress(const AchievementInfo& info, bool isCleared) {
    progress->SetActive(!isCleared);
    // Achievements without counted progress are shown as 0 of 1.
    const int so     = info.isProgressType ? AchievementManager::Instance()->GetCurrentProgress(info.id) : 0,
              target = info.isProgressType ? info.targetCount : 1;
    // 25 of 100 fills a quarter; a target of 0 leaves the gauge empty instead of dividing by zero.
    gauge->SetValue(target > 0 ? static_cast<float>(so) / static_cast<float>(target) : 0);
    count->SetText(Format("{0}/{1}", CommonDefine::NumberToString(int64_t{so}), CommonDefine::NumberToString(int64_t{target})));
}

}  // namespace bowling
