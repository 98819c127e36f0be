// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTierUnLock : public UIPopupPanel {};

}  // namespace bowling
