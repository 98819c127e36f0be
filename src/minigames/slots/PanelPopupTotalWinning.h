// Slot pay table, total winning and sharing.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTotalWinning : public UIPopupPanel {};

}  // namespace bowling
