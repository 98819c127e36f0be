// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleClear : public UIPopupPanel {};

}  // namespace bowling
