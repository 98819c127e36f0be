// Notices.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupFail : public UIPopupPanel {};

}  // namespace bowling
