// How many pins a plain throw has felled.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelHitPinNumber : public UIPopupPanel {
public:
    /// Nothing for all of them: strikes and spares have their own banners.
    void Play(int pinFallCount);

private:
    Ref<Label> pinNumber;
    int        most = 9;
    FIELDS(pinNumber, most)
};

/// The same of a hundred.
class Panel100PinNumber final : public PanelHitPinNumber {};

}  // namespace bowling
