// The page of offers: packages that are there for a while.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class ScrollView;
}

namespace bowling {

class PackageList;

class PanelShopLimitedEdition final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;

    Ref<ScrollView>  list;
    Ref<PackageList> content;
    FIELDS(list, content)
};

}  // namespace bowling
