// Back button.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBtnBack : public UIPopupPanel {};

}  // namespace bowling
