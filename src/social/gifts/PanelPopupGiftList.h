// Gift list and gift reward popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupGiftList : public UIPopupPanel {
public:
    void RemoveSlot(int nSlotIndex) { (void)nSlotIndex; }
};

}  // namespace bowling
