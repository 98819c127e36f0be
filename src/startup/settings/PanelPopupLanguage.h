// Settings and language.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupLanguage : public UIPopupPanel {};

}  // namespace bowling
