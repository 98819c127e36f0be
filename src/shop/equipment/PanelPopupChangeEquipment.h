// Another ball, other pins or another lane, in the middle of a match or of the bowling rush.
#pragma once

#include "shop/equipment/EquipmentBrowser.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Buying or putting on anything closes it.
class PanelPopupChangeEquipment : public UIPopupPanel {
public:
    using OnCloseChangeBall = Action<>;
    OnCloseChangeBall onCloseChangeBall;  ///< heard once

protected:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OpenOn(EquipmentBrowser::Title title);  ///< in the rush there are balls alone

    Ref<EquipmentBrowser> gear;

private:
    void OnAccountChanged();

    std::vector<std::pair<int, int>> m_last;  // what is in use, and how much there is, of each kind
    FIELDS(gear)
};

/// In the older layout it closes when something is put on, and comes back with the title that it showed last.
class PanelPopupChangeBall final : public PanelPopupChangeEquipment {
private:
    void OnIn(bool isFirstCall) override;
};

}  // namespace bowling
