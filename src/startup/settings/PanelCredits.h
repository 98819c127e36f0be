// Settings and language.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelCredits : public UIPopupPanel {};

}  // namespace bowling
