// Stage banners.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelStageTop : public UIPopupPanel {};

}  // namespace bowling
