// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelStrike : public UIPopupPanel {};

}  // namespace bowling
