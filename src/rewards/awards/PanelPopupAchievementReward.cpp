#include "rewards/awards/PanelPopupAchievementReward.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"
#include "rewards/awards/AchievementUI.h"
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
    m_wwwKey = WWWManager::MakePrivateKey(info->iconUrl());
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, info->iconUrl(),
                                         {.isSaveFile = true, .onCallback = Bind<&PanelPopupAchievementReward::OnIcon>(this)});
}

void PanelPopupAchievementReward::OnIcon(WWWObject& download) {
    texIcon->texture = download.Texture();
    texIcon->SetActive(texIcon->texture != nullptr);
}

void PanelPopupAchievementReward::OnOut() {
    WWWManager::Instance()->StopWWW(m_wwwKey);
    AchievementUI::Instance()->ClosePopup();
}

}  // namespace bowling
