// Bowling-rush phase and run flow.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class MinigameBowlingRushIntro : public UIPopupPanel {};

}  // namespace bowling
