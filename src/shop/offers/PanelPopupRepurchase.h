// Offer popups.
#pragma once

#include "data/shop/ShopInfoManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelPopupRepurchase : public UIPopupPanel {
public:
    void SetInfo(const CRepurchaseBonusInfo& info) { m_info = info; }

private:
    CRepurchaseBonusInfo m_info;
};

}  // namespace bowling
