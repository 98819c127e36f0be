// Progressive reward list.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRewardCenterList : public UIPopupPanel {};

}  // namespace bowling
