// What the bowling rush is about, in three lines with pictures.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelBowlingRushInfo final : public UIPopupPanel {};

}  // namespace bowling
