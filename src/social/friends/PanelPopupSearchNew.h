// Player search.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSearchNew : public UIPopupPanel {
public:
    inline static std::string AddUserName;  ///< who was last asked from here to be a friend
};

}  // namespace bowling
