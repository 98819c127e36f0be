// Hearts and chips send/request popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSendReqChipList : public UIPopupPanel {
public:
    bool IsSendPopup = false;  ///< lists whom to send chips, else whom to ask
};

}  // namespace bowling
