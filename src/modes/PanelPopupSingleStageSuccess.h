// Challenge game popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupSingleStageSuccess : public UIPopupPanel {
public:
    void SetInfo(int nScore) { m_nScore = nScore; }

private:
    int m_nScore = 0;
};

}  // namespace bowling
