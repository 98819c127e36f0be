// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleStageSuccess : public UIPopupPanel {};

}  // namespace bowling
