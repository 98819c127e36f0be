// Shortage popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

struct RefillInfo;

class PanelPopupSaveYourChips : public UIPopupPanel {
public:
    void SetRefillInfo(const std::shared_ptr<RefillInfo>& refillInfo) { m_refillInfo = refillInfo; }

private:
    std::shared_ptr<RefillInfo> m_refillInfo;
};

}  // namespace bowling
