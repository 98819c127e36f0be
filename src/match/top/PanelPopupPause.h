// The first step out of a match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupPause final : public UIPopupPanel {
public:
    using LeaveGameDelegate = Action<>;
    void SetLeaveGameDelegate(const LeaveGameDelegate& leaveGame) { m_leaveGameDelegate = leaveGame; }

private:
    /// Whoever thinks better of it at the warning is back in the game, and not here.
    void OnLeaveGame() {
        Out();
        m_leaveGameDelegate();
    }

    LeaveGameDelegate m_leaveGameDelegate;
    OPERATIONS(OnLeaveGame)
};

}  // namespace bowling
