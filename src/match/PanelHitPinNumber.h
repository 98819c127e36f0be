// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelHitPinNumber : public UIPopupPanel {};

}  // namespace bowling
