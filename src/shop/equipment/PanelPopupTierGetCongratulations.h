// Tier completion and unlock popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupTierGetCongratulations : public UIPopupPanel {
public:
    void SetData(int id) { m_id = id; }

private:
    int m_id = 0;
};

}  // namespace bowling
