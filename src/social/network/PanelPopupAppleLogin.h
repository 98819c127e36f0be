// Platform sign-in.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupAppleLogin : public UIPopupPanel {};

}  // namespace bowling
