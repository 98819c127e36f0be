/*
 * Makes a copy of the model that a pin design uses at a given position. The design's info table
 * turns the position into a model number, which then names the model to load; offline, both the
 * table and the model come from built-in templates.
 */
#include "simulation/pins/BowlingPinAssetManager.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/define/Resources.h"
#include "engine/templates/Template.h"

namespace bowling {

COMPONENT(BowlingPinAssetInfo, Component)

Object* BowlingPinAssetManager::LoadPinAsset(const std::string& pinAssetId, int pinNumber, Object* parent) const {
    const bool isOffline = GameManager::Instance()->Rules().isOffline;
    const auto load      = [&](const std::string& name, const char* builtIn) {
        return isOffline ? Template::Load(builtIn)
                              : DownloadAssetManager::Instance()->GetAsset<Template>(AssetBundleDefine::pin_assetid, name);
    };

    // Stays 0 if the design has no table or an empty one.
    int         number = 0;
    const auto  info   = load(AssetBundleDefine::PinAssetInfoAssetBundleName(pinAssetId), CommonDefine::cstDefaultPinInfo_Path);
    const auto* table  = info && info->Original() ? info->Original()->Get<BowlingPinAssetInfo>() : nullptr;
    // Positions count from 1 and entries from 0. In a table of 4 entries, position 2 reads entry
    // 1, and position 10 is clamped to 4 and reads entry 3.
    if (table && !table->pinAssetNumber.empty())
        number = table->pinAssetNumber[static_cast<size_t>(
            std::clamp(pinNumber, 1, static_cast<int>(table->pinAssetNumber.size())) - 1)];
    const auto model = load(AssetBundleDefine::PinAssetBundleName(pinAssetId, number), CommonDefine::cstDefaultPin_Path);
    return model ? model->Copy(parent) : nullptr;
}

}  // namespace bowling
