// First-purchase free pack popup and lobby icon.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupFreePack : public UIPopupPanel {};

}  // namespace bowling
