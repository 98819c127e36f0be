// Hearts and chips send/request popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupStaminaNotice : public UIPopupPanel {};

}  // namespace bowling
