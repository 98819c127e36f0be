// Title failures and update popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupUpdate : public UIPopupPanel {};

}  // namespace bowling
