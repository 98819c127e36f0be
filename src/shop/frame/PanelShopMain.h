// Currency shop pages.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopMain : public UIPopupPanel {};

}  // namespace bowling
