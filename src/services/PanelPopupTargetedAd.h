// Targeted-ads consent popup.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTargetedAd : public UIPopupPanel {};

}  // namespace bowling
