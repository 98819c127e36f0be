// Common popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupGameGradeInfo : public UIPopupPanel {};

}  // namespace bowling
