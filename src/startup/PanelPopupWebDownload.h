// Title failures and update popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWebDownload : public UIPopupPanel {};

}  // namespace bowling
