// Versus screen and mega chance.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelVS : public UIPopupPanel {};

}  // namespace bowling
