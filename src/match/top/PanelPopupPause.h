// The first step out of a match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupPause final : public UIPopupPanel {
public:
    using LeaveGameDelegate = Action<>;
    void SetLeaveGameDelegate(const LeaveGameDelegate& leaveGame) { m_leaveGameDelegate = leaveGame; }

private:
    void OnLeaveGame() { m_leaveGameDelegate(); }

    LeaveGameDelegate m_leaveGameDelegate;
    OPERATIONS(OnLeaveGame)
};

}  // namespace bowling
