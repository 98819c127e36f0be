// Main event popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupMainEvent : public UIPopupPanel {};

}  // namespace bowling
