// What a new player finds in the purse on the first day.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelWelcomeGift final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<Label> labelCash, labelChip, labelTicket;
    FIELDS(labelCash, labelChip, labelTicket)
};

}  // namespace bowling
