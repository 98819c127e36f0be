// Main-menu bottom bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBtnOption : public UIPopupPanel {};

}  // namespace bowling
