// The alleys that are shown: mine, the opponent's, and the one of the shop.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class BowlingStageObject;

class StageLoader final : public SceneComponent, public SceneSingleton<StageLoader> {
public:
    Ref<BowlingStageObject> GetStageObject(bool isMine) { return (void)isMine, Ref<BowlingStageObject>(); }
    void                    SetVisible(bool isVisible, bool isMine) { (void)isVisible, (void)isMine; }
    void                    HideStages() {}
    void                    DestroyCurrentAsset() {}

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
