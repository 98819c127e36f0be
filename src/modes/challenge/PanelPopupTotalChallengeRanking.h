// Challenge rankings and reward lists.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTotalChallengeRanking : public UIPopupPanel {};

}  // namespace bowling
