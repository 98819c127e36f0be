// Title failures and update popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupWebDownload : public UIPopupPanel {
public:
    void SetPage(int nPage) { m_nPage = nPage; }

private:
    int m_nPage = 0;
};

}  // namespace bowling
