// Lobby popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWebView : public UIPopupPanel {};

}  // namespace bowling
