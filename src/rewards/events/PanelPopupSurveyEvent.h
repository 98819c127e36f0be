// Cross-promotion banner and survey popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSurveyEvent : public UIPopupPanel {
public:
    /// Is there a question that the player has not answered? Nothing is asked yet.
    static bool IsValidSurvey() { return false; }
};

}  // namespace bowling
