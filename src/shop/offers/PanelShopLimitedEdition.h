// The page of offers: packages that are there for a while.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class PanelShopLimitedEditionSlot;
struct CashShopInfo;

class PanelShopLimitedEdition final : public UIPopupPanel {
private:
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Clear();

    Ref<PanelShopLimitedEditionSlot>              originalObject;
    Ref<ScrollView>                               list;
    Ref<Object>                                   content;
    std::vector<Ref<PanelShopLimitedEditionSlot>> m_listSlots;
    std::vector<std::string>                      m_banners;  // addresses

    FIELDS(originalObject, list, content)
};

}  // namespace bowling
