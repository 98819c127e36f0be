// What the game's rating means; its words stand in the template.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupGameGradeInfo final : public UIPopupPanel {};

}  // namespace bowling
