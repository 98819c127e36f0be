#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sound;
}  // namespace engine

namespace bowling {

/// By how much the prize is multiplied: the best there is at rest, then it runs through all until the drawn one lands.
class PanelSlotMachineBonus final : public SceneComponent {
public:
    void PlayReady();
    void PlayXSlot(int ticketCount);
    void PlayResult(int bonus);

private:
    void    SetText(int bonus);
    Routine Change(std::vector<int> multiples);

    Ref<Label>             labelBonus;
    std::shared_ptr<Sound> tickAudioClip, resultAudioClip;
    FIELDS(labelBonus, tickAudioClip, resultAudioClip)
};

}  // namespace bowling
