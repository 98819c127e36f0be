// Lobby popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupNotice : public UIPopupPanel {};

}  // namespace bowling
