#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

/// The jackpot's rules, and what the best get.
class PanelPopupJackpotKingInfo final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<Label> labelRules, labelRewards;
    FIELDS(labelRules, labelRewards)
};

}  // namespace bowling
