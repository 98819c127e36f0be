// In-game top bar.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelGameTopBase : public UIPopupPanel {};

}  // namespace bowling
