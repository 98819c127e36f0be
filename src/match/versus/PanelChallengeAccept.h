// Match invitations.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelChallengeAccept : public UIPopupPanel {};

}  // namespace bowling
