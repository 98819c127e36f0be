// Chip and cash bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelCachChip : public UIPopupPanel {};

}  // namespace bowling
