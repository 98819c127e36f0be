// Equipment shop and change-equipment containers.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupChangeEquipment : public UIPopupPanel {};

}  // namespace bowling
