// Purchase wait and success popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupIng : public UIPopupPanel {};

}  // namespace bowling
