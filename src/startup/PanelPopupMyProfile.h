// My profile popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupMyProfile : public UIPopupPanel {};

}  // namespace bowling
