// Weekly challenge info bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMySingleInfo : public UIPopupPanel {};

}  // namespace bowling
