// Title failures and update popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupNewUpdate : public UIPopupPanel {};

}  // namespace bowling
