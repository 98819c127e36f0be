// The equipment shop, in the newer and in the older layout.
#pragma once

#include "shop/equipment/EquipmentBrowser.h"
#include "shop/equipment/PanelBallMain.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class PanelShopEquipMent final : public UIPopupPanel {
public:
    using Title = CommonDefine::EquipTitleType;

    inline static Title _eOpenTitleType = Title::Ball;
    inline static bool  _isShop         = false;  ///< entered by the shop's main page

    /// From here he went for more money: he finds the same tab again, at the same row or set.
    void ReturnToLast();

private:
    void Wake() override { gear->pages = pages; }
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnDisabled() override { gear->HidePages(); }

    Ref<EquipmentBrowser> gear;
    Ref<Object>           pages;
    Title                 m_lastTitle = Title::Ball;
    EquipmentBrowser::Sub m_lastSub   = EquipmentBrowser::Sub::Standard;
    int                   m_lastRow   = -1;
    FIELDS(gear, pages)
};

/// In the older layout pins and lanes have one list each, and only who has an alley sees that title.
class PanelShopBall final : public UIPopupPanel {
public:
    using Title = CommonDefine::EquipTitleType;

    inline static Title _eOpenTapType = Title::Ball;
    inline static int   _nViewID      = -1;  ///< of pins or a lane

private:
    void Wake() override { gear->pages = pages; }
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnDisabled() override { gear->HidePages(); }

    Ref<EquipmentBrowser> gear;
    Ref<Object>           pages;
    FIELDS(gear, pages)
};

}  // namespace bowling
