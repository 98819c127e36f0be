// Achievement banner and achievement list.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAchievementList : public UIPopupPanel {};

}  // namespace bowling
