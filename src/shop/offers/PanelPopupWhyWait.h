// Offers the free chips before their time, for cash.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace bowling {

class PanelPopupWhyWait final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnCollected();
    void Collect();

    Ref<Label>  labelChipDefault, labelChipUp;
    Ref<Button> btnCash;  // says the price

    FIELDS(labelChipDefault, labelChipUp, btnCash)
    OPERATIONS(Collect)
};

}  // namespace bowling
