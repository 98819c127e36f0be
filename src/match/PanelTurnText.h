// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurnText : public UIPopupPanel {};

}  // namespace bowling
