// Weekly challenge map.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSingleMap : public UIPopupPanel {};

}  // namespace bowling
