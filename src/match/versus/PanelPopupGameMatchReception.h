// Match invitations.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupGameMatchReception : public UIPopupPanel {};

}  // namespace bowling
