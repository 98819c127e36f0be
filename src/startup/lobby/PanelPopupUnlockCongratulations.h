// Lobby popups.
#pragma once

#include "core/CommonDefine.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupUnlockCongratulations : public UIPopupPanel {
public:
    CommonDefine::UnLockTypes UnLockType = CommonDefine::UnLockTypes::Challenge;
};

}  // namespace bowling
