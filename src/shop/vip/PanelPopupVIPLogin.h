// Screen and object registry.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupVIPLogin : public UIPopupPanel {};

}  // namespace bowling
