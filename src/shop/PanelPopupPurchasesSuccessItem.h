// Purchase wait and success popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupPurchasesSuccessItem : public UIPopupPanel {};

}  // namespace bowling
