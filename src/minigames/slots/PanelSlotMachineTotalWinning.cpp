/*
 * Chooses one of four looks for a win and lets it count up the chips. Play() waits for the count
 * of the chosen look, so the caller can take its end as the end of the show, while Stop() breaks
 * off and hides the looks.
 */
#include "minigames/slots/PanelSlotMachineTotalWinning.h"

#include "core/AudioManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "startup/profile/PanelMyInfo.h"
#include "ui/PrefabManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(SlotWin, Component)
COMPONENT(PanelSlotMachineTotalWinning, Component)

Routine SlotWin::Count(int prize, int multiple) {
    constexpr float First = 1, Second = 1.5f, Rest = 0.5f;  // moments, and how long the second count lasts
    SetActive(true);
    if (labelBonus) labelBonus->SetText(Localisation::Get("SlotMachineTotalWinning_Bonus", multiple));
    if (ClipPlayer* const clips = _animation()) clips->Play("In");
    AudioManager::Instance()->PlayAudioClip(winAudioClip, AudioType::Effect);
    // With a prize of 200 and a multiple of 3 it counts to 200 in the first second, rests until
    // 1.5, and reaches 600 at 2.0.
    CountOn(0, prize, First);
    co_await Seconds(Second);
    if (multiple > 1) CountOn(prize, int64_t{prize} * multiple, Rest);
    // The time is set in the scene and includes the 1.5 seconds already waited. Below 2 seconds
    // the look would vanish during the second count.
    co_await Seconds(time - Second);
    SetActive(false);
}

void SlotWin::CountOn(int64_t from, int64_t to, float seconds) {
    AudioManager::Instance()->PlayAudioClip(chipUpAudioClip, AudioType::Effect);
    Run(UIUtility::ChipLabelAnim(labelChip, 0, seconds, from, to));
}

/// While a free spin is shown, the account still has it.
Routine PanelSlotMachineTotalWinning::Play(int prize, int ticketCount, int multiple) {
    using enum CommonDefine::SlotMachineResultType;
    // The grade goes before the free spin: a free spin with a big win gets the big look.
    const auto grade = SlotMachineInfoManager::Instance()->GetResultType(ticketCount, multiple);
    SlotWin&   look  = grade == MegaWin                                     ? *megawinResult
                       : grade == BigWin                                    ? *bigwinResult
                       : AccountManager::Instance()->CanPlayFreeSlotMachine ? *freeResult
                                                                            : *normalResult;
    // Set anew for each win, one above the top menu's present depth.
    over->SetDepth(Prefabs().panelTopMenu()->Owner()->Get<Panel>()->Depth() + 1);
    look.SetActive(true);  // or nothing would run on it
    co_await look.Run(look.Count(prize, multiple));
}

void PanelSlotMachineTotalWinning::Stop() {
    StopAll();
    // Hides all four, as the chosen look is not remembered, and a count that is broken off does
    // not reach its own hiding.
    for (const auto& look : {normalResult, freeResult, bigwinResult, megawinResult}) look->SetActive(false);
}

}  // namespace bowling
