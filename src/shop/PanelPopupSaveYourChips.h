// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSaveYourChips : public UIPopupPanel {};

}  // namespace bowling
