// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSingleIntro : public UIPopupPanel {};

}  // namespace bowling
