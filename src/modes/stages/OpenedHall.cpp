#include "modes/stages/OpenedHall.h"

#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

COMPONENT(OpenedHall, Component)

using CommonDefine::StageType;

void OpenedHall::Show(int level) {
    const auto halls = StageInfoManager::Instance()->GetStageInfos({StageType::Matching, StageType::Matching100}, true);
    const auto found = std::ranges::find(halls, level, [](const auto& one) { return one->reqLevel; });
    SetActive(found != halls.end());
    if (found == halls.end()) return;
    const StageInfo& hall      = **found;
    const bool       isHundred = hall.stageType == StageType::Matching100;
    labelHall->SetText(isHundred ? Localisation::Get("1-on-1_StageSelect_100Pin_Stage_Title", hall.name()) : hall.name());
    labelHallPrize->SetText(CommonDefine::NumberToString(hall.winChip));
    texHall->texture = DownloadAssetManager::Instance()->GetAsset<Texture>(hall.assetID, AssetBundleDefine::stage_emblem_name);
}

}  // namespace bowling
