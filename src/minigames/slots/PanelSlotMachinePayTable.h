// What the reels can pay.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSlotMachinePayTableSlot;

/// Lists the rows of the highest bet, each with the best multiple.
class PanelSlotMachinePayTable final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<PanelSlotMachinePayTableSlot> bigSlot, smallSlot;  ///< the first rows, and the others
    FIELDS(bigSlot, smallSlot)
};

}  // namespace bowling
