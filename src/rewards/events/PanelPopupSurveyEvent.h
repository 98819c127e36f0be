// Cross-promotion banner and survey popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSurveyEvent : public UIPopupPanel {};

}  // namespace bowling
