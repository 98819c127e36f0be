// The small goal of a match, and what it earns.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

class PanelGameTopMission final : public SceneComponent {
public:
    void Play();
    void NotifyMissionProgress();

private:
    Ref<Label>  labelDescription, labelAmount;
    Ref<Object> goClear, goWin;  // done already; it counts only with a victory
    Ref<Sprite> spriteReward;
    FIELDS(labelDescription, labelAmount, goClear, goWin, spriteReward)
};

}  // namespace bowling
