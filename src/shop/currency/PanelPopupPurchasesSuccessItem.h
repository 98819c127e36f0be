// Purchase wait and success popups.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

struct CashShopInfo;

class PanelPopupPurchasesSuccessItem : public UIPopupPanel {
public:
    void SetInfo(const std::shared_ptr<CashShopInfo>& info, bool bRestore) { m_info = info, m_bRestore = bRestore; }

private:
    std::shared_ptr<CashShopInfo> m_info;
    bool                          m_bRestore = false;
};

}  // namespace bowling
