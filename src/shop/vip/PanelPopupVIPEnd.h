// Popup facade.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupVIPEnd : public UIPopupPanel {};

}  // namespace bowling
