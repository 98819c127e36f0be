/*
 * Puts a copy of a pin model under a parent. Outside the offline modes the design's own model is
 * picked by the pin's number through a table in an info template; the default pin stands in when
 * that gives nothing. Null comes back if even the default cannot be loaded.
 */
#include "simulation/BowlingPinAssetManager.h"

#include "core/GameManager.h"
#include "engine/templates/Template.h"

namespace bowling {

COMPONENT(BowlingPinAssetInfo, Component)

Object* BowlingPinAssetManager::LoadPinAsset(const std::string& pinAssetId, int pinNumber, Object* parent) const {
    using CommonDefine::GameMode;
    const GameMode mode      = GameManager::Instance()->CurrentGameMode();
    const bool     isOffline = mode == GameMode::OffLineGame || mode == GameMode::OfflineSaga;

    std::shared_ptr<Template> model;
    if (!isOffline && !pinAssetId.empty()) {
        // Stays 0 without a table. In a table of 3, pin 1 reads entry 0 and pin 10 is clamped to
        // entry 2.
        int        number = 0;
        const auto info   = Template::Load("Pin/" + pinAssetId + "_info");
        if (const auto* table = info ? info->Original()->Get<BowlingPinAssetInfo>() : nullptr;
            table && !table->pinAssetNumber.empty())
            number = table->pinAssetNumber[static_cast<size_t>(
                std::clamp(pinNumber - 1, 0, static_cast<int>(table->pinAssetNumber.size()) - 1))];
        model = Template::Load("Pin/" + pinAssetId + "_" + std::to_string(number));
    }
    if (!model) model = Template::Load(CommonDefine::cstDefaultPin_Path);
    return model ? model->Copy(parent) : nullptr;
}

}  // namespace bowling
