// How many of a hundred pins a throw has felled.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class Panel100PinNumber final : public UIPopupPanel {
public:
    /// Nothing for all of them.
    void Play(int pinFallCount);

private:
    Ref<Label> pinNumber;
    FIELDS(pinNumber)
};

}  // namespace bowling
