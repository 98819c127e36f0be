// Lobby info panel.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelMyInfo : public UIPopupPanel {};

}  // namespace bowling
