// Common popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupCongratulations : public UIPopupPanel {};

}  // namespace bowling
