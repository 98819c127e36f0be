// Offer popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupADFree : public UIPopupPanel {};

}  // namespace bowling
