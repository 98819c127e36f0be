// Common popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupConfirmation : public UIPopupPanel {};

}  // namespace bowling
