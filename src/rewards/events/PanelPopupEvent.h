// Timed offer popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupEvent : public UIPopupPanel {};

}  // namespace bowling
