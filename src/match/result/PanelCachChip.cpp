/*
 * Lets the shown chip balance run from one amount to another through its counter.
 */
#include "match/result/PanelCachChip.h"

#include "ui/BalanceCounter.h"

namespace bowling {

COMPONENT(PanelCachChip, UIPopupPanel)

void PanelCachChip::PlayChipAnim(float startTime, float endTime, int64_t startChip, int64_t endChip) {
    chipCounter->Count(startTime, endTime, startChip, endChip);
}

}  // namespace bowling
