// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTierGetCongratulations : public UIPopupPanel {};

}  // namespace bowling
