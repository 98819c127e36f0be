// Achievement banner and achievement list.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelAchievement : public UIPopupPanel {};

}  // namespace bowling
