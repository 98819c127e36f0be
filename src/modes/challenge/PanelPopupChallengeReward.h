// Challenge rankings and reward lists.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupChallengeReward : public UIPopupPanel {};

}  // namespace bowling
