// Attendance popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAttend : public UIPopupPanel {};

}  // namespace bowling
