// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleStagePlay : public UIPopupPanel {};

}  // namespace bowling
