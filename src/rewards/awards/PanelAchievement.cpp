#include "rewards/awards/PanelAchievement.h"

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(PanelAchievement, UIPopupPanel)

void PanelAchievement::Play(const AchievementInfo& info) {
    texIcon->SetActive(false);
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, info.iconUrl(),
                                         {.isSaveFile = true, .onCallback = Bind<&PanelAchievement::OnIcon>(this)});
    labelName->SetText(info.description);
    In();
}

void PanelAchievement::OnIcon(WWWObject& download) {
    texIcon->texture = download.Texture();
    texIcon->SetActive(texIcon->texture != nullptr);
}

}  // namespace bowling
