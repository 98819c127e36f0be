// Chip and cash bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelCachChip : public UIPopupPanel {
public:
    /// Counts from one balance to the other, between two moments in seconds from now.
    void PlayChipAnim(float startTime, float endTime, int64_t startChip, int64_t endChip) {
        (void)startTime, (void)endTime, (void)startChip, (void)endChip;
    }
};

}  // namespace bowling
