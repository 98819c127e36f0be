// Slot pay table, total winning and sharing.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSlotMachinePayTable : public UIPopupPanel {};

}  // namespace bowling
