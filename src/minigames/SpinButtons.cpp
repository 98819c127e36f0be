/*
 * Shows the price of a spin and of a run, and passes on which of the two was pressed. The owner
 * calls Control first, then ShowFree or ShowCosts before a turn and ShowLeft as a run goes on.
 */
#include "minigames/SpinButtons.h"

#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(SpinButtons, Component)

void SpinButtons::ShowFree() {
    btnAutoSpin->SetActive(false);
    Switch(costObject, false);
    if (labelSpinCost) labelSpinCost->SetKey("SlotMachine_LabelFree");
}

void SpinButtons::ShowCosts(int cost, int64_t affordable) {
    btnAutoSpin->SetActive(true);
    Switch(costObject, true);
    if (labelSpinCost) labelSpinCost->SetText(std::to_string(cost));
    // Who can pay for 4 sees the price of 4, and who can pay for 25 that of 10. Who can pay for
    // none sees the full run instead of a price of 0. The smaller number is taken in 64 bits, so a
    // large balance survives the cast.
    ShowRun(cost, affordable < 1 ? Most : static_cast<int>(std::min<int64_t>(affordable, Most)));
}

void SpinButtons::ShowLeft(int cost, int spins) {
    if (m_isRun) ShowRun(cost, spins);
}

void SpinButtons::ShowRun(int cost, int spins) {
    if (labelAutoSpinCost) labelAutoSpinCost->SetText(std::to_string(cost * spins));
    if (labelAutoSpinBalloon) labelAutoSpinBalloon->SetText(Localisation::Get("PanelRoulette_LabelAutoSpin", spins));
}

}  // namespace bowling
