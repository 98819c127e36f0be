// How many of ten pins a plain throw has felled.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelHitPinNumber final : public UIPopupPanel {
public:
    /// A count outside 0 to 9 shows nothing: all ten have their own banners.
    void Play(int pinFallCount);

private:
    Ref<Label> pinNumber;
    FIELDS(pinNumber)
};

}  // namespace bowling
