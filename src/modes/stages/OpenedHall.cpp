/*
 * Picks the hall to announce after a rise in level and shows its picture, name and prize, or hides
 * itself. Candidates come from StageInfoManager without the beginners' hall.
 */
#include "modes/stages/OpenedHall.h"

#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageInfoManager.h"

namespace bowling {

COMPONENT(OpenedHall, Component)

using CommonDefine::StageType;

void OpenedHall::Show(int level, int levels) {
    auto halls = StageInfoManager::Instance()->GetStageInfos(
        {StageType::Matching, StageType::Matching100, StageType::TrickShot, StageType::Quickfire}, true);
    // Keeps halls opened within the last levels gained: level 12 with levels 3 leaves those that
    // require 10, 11 or 12.
    std::erase_if(halls, [=](const auto& one) { return one->reqLevel > level || one->reqLevel <= level - levels; });
    // Dearest means the largest winChip; among equals the earliest in the table wins.
    const auto found = std::ranges::max_element(halls, {}, [](const auto& one) { return one->winChip; });
    SetActive(found != halls.end());
    if (found == halls.end()) return;
    labelHall->SetText((*found)->name());
    labelHallPrize->SetText(CommonDefine::NumberToString((*found)->winChip));
    texHall->texture =
        DownloadAssetManager::Instance()->GetAsset<Texture>((*found)->assetID, AssetBundleDefine::stage_emblem_name);
}

}  // namespace bowling
