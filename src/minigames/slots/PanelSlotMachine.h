// Slot-machine phase and spin flow.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSlotMachine : public UIPopupPanel {};

}  // namespace bowling
