/*
 * Writes a count up to 99 into the label before In shows the panel.
 */
#include "match/Panel100PinNumber.h"

#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(Panel100PinNumber, UIPopupPanel)

void Panel100PinNumber::Play(int pinFallCount) {
    if (pinFallCount > 99) return;
    pinNumber->SetText(std::to_string(pinFallCount));
    In();
}

}  // namespace bowling
