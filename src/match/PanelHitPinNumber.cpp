/*
 * Writes a count from 0 to 9 into the label before In shows the panel.
 */
#include "match/PanelHitPinNumber.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelHitPinNumber, UIPopupPanel)

void PanelHitPinNumber::Play(int pinFallCount) {
    if (pinFallCount < 0 || pinFallCount > 9) return;
    pinNumber->SetText(std::to_string(pinFallCount));
    In();
}

}  // namespace bowling
