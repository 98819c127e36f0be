/*
 * Keeps one label in step with the spin: a fixed multiple at rest, a running change while the
 * reels turn, then the drawn one with a clip and a sound. Every public call stops the running
 * routine first, or Change() would write over the new text.
 */
#include "minigames/slots/PanelSlotMachineBonus.h"

#include "core/AudioManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "minigames/slots/SlotMachineInfoManager.h"

namespace bowling {

COMPONENT(PanelSlotMachineBonus, Component)

void PanelSlotMachineBonus::SetText(int bonus) { labelBonus->SetText(Localisation::Get("SlotMachineBonus_bonus", bonus)); }

void PanelSlotMachineBonus::PlayReady() {
    StopAll();
    SetText(SlotMachineInfoManager::Instance()->MaxBonus());
}

void PanelSlotMachineBonus::PlayXSlot(int ticketCount) {
    StopAll();
    Run(Change(SlotMachineInfoManager::Instance()->GetBonusList(ticketCount)));
}

/// Each change ticks a little higher.
Routine PanelSlotMachineBonus::Change(std::vector<int> multiples) {
    constexpr float Every = 0.083f, Higher = 0.04f;
    float           pitch = 0.9f;
    // Starts at index 1, so a list of 2, 3, 5 shows 3, 5, 2 and begins again. The list must not be
    // empty because of the modulo. Nothing in here ends the loop; StopAll() does.
    for (size_t i = 1;; ++i) {
        SetText(multiples[i % multiples.size()]);
        AudioManager::Instance()->PlayAudioClip(tickAudioClip, false, AudioType::Effect, 1, pitch += Higher);
        co_await Seconds(Every);
    }
}

void PanelSlotMachineBonus::PlayResult(int bonus) {
    StopAll();
    SetText(bonus);
    _animation()->Play("Land");
    AudioManager::Instance()->PlayAudioClip(resultAudioClip, AudioType::Effect);
}

}  // namespace bowling
