// Achievement reward popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAchievementReward : public UIPopupPanel {};

}  // namespace bowling
