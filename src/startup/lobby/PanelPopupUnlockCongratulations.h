// Lobby popups.
#pragma once

#include "core/define/Lobby.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupUnlockCongratulations : public UIPopupPanel {
public:
    CommonDefine::UnLockTypes UnLockType = CommonDefine::UnLockTypes::Challenge;
};

}  // namespace bowling
