// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelTurnMarkQuickFire : public UIPopupPanel {};

}  // namespace bowling
