// The player's chips and cash over the screens around a match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class BalanceCounter;

class PanelCachChip final : public UIPopupPanel {
public:
    /// Seconds after a result comes in: between them the pot empties into the winner's balance.
    static constexpr float chipAnimStartTime = 1.42f, chipAnimEndTime = 2.1f;

    /// Counts from one balance to the other, between two moments in seconds from now.
    void PlayChipAnim(float startTime, float endTime, int64_t startChip, int64_t endChip);

private:
    Ref<BalanceCounter> chipCounter, cashCounter;
    FIELDS(chipCounter, cashCounter)
};

}  // namespace bowling
