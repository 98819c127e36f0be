// Progressive reward list.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRewardCenterList : public UIPopupPanel {
public:
    void OpenResultRewardAds(const Action<>& callback) { m_callback = callback; }

private:
    Action<> m_callback;
};

}  // namespace bowling
