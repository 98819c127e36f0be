// Hearts and chips send/request popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSendReqChipList : public UIPopupPanel {};

}  // namespace bowling
