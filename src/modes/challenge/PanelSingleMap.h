// Weekly challenge map.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelSingleMap : public UIPopupPanel {
public:
    inline static bool bClearGame = false;  ///< the last challenge was cleared: the map is to celebrate
};

}  // namespace bowling
