// Friend-online notice.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelFriendOnline : public UIPopupPanel {};

}  // namespace bowling
