// Offer popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSpecialOfferPackage : public UIPopupPanel {};

}  // namespace bowling
