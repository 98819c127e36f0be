// The obstacles of the frame being played, and what they do to the screen.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class HurdleManager final : public SceneComponent, public SceneSingleton<HurdleManager> {
public:
    void HurdlePlayEffect(int effectType, float seconds) { (void)effectType, (void)seconds; }
    void HurdleStopEffect() {}

private:
    void Wake() override { Register(this); }
};

}  // namespace bowling
