/*
 * Shows the count of felled pins as a popup, unless it lies outside zero to the panel's limit.
 */
#include "match/top/PanelHitPinNumber.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelHitPinNumber, UIPopupPanel)
COMPONENT(Panel100PinNumber, PanelHitPinNumber)

void PanelHitPinNumber::Play(int pinFallCount) {
    if (pinFallCount < 0 || pinFallCount > most) return;
    pinNumber->SetText(std::to_string(pinFallCount));
    In();
}

}  // namespace bowling
