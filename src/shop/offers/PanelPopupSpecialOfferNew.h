// Offer popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSpecialOfferNew : public UIPopupPanel {};

}  // namespace bowling
