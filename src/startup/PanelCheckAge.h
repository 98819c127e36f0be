// Age gate popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelCheckAge : public UIPopupPanel {};

}  // namespace bowling
