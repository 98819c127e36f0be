// My profile popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupMyProfile : public UIPopupPanel {
public:
    inline static bool IsPopup = false;  ///< while it is shown
};

}  // namespace bowling
