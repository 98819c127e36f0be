// Account withdrawal.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSignout : public UIPopupPanel {};

}  // namespace bowling
