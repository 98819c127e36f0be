// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTierInstantCollect : public UIPopupPanel {};

}  // namespace bowling
