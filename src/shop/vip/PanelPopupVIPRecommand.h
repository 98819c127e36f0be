// Result phase.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupVIPRecommand : public UIPopupPanel {};

}  // namespace bowling
