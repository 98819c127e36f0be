// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSingleTutorialIntro : public UIPopupPanel {};

}  // namespace bowling
