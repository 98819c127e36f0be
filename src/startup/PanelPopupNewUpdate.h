// Title failures and update popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupNewUpdate : public UIPopupPanel {
public:
    void SetDelegate(const Action<>& next) { m_next = next; }

private:
    Action<> m_next;
};

}  // namespace bowling
