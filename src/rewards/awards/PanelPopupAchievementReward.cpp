#include "rewards/awards/PanelPopupAchievementReward.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"
#include "rewards/awards/AchievementUI.h"
#include "social/ShareButton.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupAchievementReward, UIPopupPanel)

void PanelPopupAchievementReward::OnIn(bool) {
    const auto info = AchievementUI::Instance()->CurrentPopupAchievementInfo();
    if (!info) return;
    labelTitle->SetText(info->title);
    labelReward->SetText(LocalMgr::Get("NumberX", info->rewardAmount()));
    UIUtility::SetRewardImage(info->rewardType, info->rewardItemId, spriteReward, texBall);
    texIcon->SetActive(false);
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, info->iconUrl(),
                                         {.isSaveFile = true, .onCallback = Bind<&PanelPopupAchievementReward::OnIcon>(this)});
    for (const Ref<ShareButton>& button : {btnFacebook, btnTwitter})
        if (button) button->Show(LocalMgr::Get("SNSFeed_Description_Achievement", info->title), "SNSFeed_LinkName_Achievement");
}

void PanelPopupAchievementReward::OnIcon(WWWObject& download) {
    texIcon->texture = download.Texture();
    texIcon->SetActive(texIcon->texture != nullptr);
}

void PanelPopupAchievementReward::OnOut() { AchievementUI::Instance()->ClosePopup(); }

}  // namespace bowling
