// Match invitations.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelGameMatch : public UIPopupPanel {};

}  // namespace bowling
