/*
 * Fills the popup from the achievement that AchievementUI has made current, and on closing gives
 * that place free again.
 */
#include "rewards/awards/PanelPopupAchievementReward.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "rewards/awards/AchievementUI.h"
#include "rewards/awards/AwardIcon.h"
#include "social/ShareButton.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupAchievementReward, UIPopupPanel)

void PanelPopupAchievementReward::OnIn(bool) {
    const auto info = AchievementUI::Instance()->CurrentPopupAchievementInfo();
    // With nothing current the widgets keep what they had.
    if (!info) return;
    labelTitle->SetText(info->title);
    labelReward->SetText(LocalMgr::Get("NumberX", info->rewardAmount()));
    UIUtility::SetRewardImage(info->rewardType, info->rewardItemId, spriteReward, texBall);
    texIcon->Show(*info);
    // Both buttons are optional fields, so a layout may lack either.
    for (const Ref<ShareButton>& button : {btnFacebook, btnTwitter})
        if (button) button->Show(LocalMgr::Get("SNSFeed_Description_Achievement", info->title), "SNSFeed_LinkName_Achievement");
}

// Until this runs, AchievementUI::ShowPopup holds back the next popup.
void PanelPopupAchievementReward::OnOut() { AchievementUI::Instance()->ClosePopup(); }

}  // namespace bowling
