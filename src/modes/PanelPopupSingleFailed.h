// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleFailed : public UIPopupPanel {};

}  // namespace bowling
