// What the question boxes of a match have brought.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelResultYouGotBonus final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<Object>             strip;
    std::vector<Ref<Label>> labels;  // cash, chips, tickets, big balls, gutter guards
    FIELDS(strip, labels)
};

}  // namespace bowling
