// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurn : public UIPopupPanel {};

}  // namespace bowling
