// Watch-video and advert reward popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWatchVideo : public UIPopupPanel {};

}  // namespace bowling
