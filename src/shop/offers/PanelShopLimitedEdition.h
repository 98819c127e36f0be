// The page of offers: packages that are there for a while.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class ScrollView;
class Widget;
}  // namespace engine

namespace bowling {

class PackageList;

class PanelShopLimitedEdition final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override;
    void OnUpdate() override;

    Ref<Widget>      area;
    Ref<ScrollView>  list;
    Ref<PackageList> content;
    FIELDS(area, list, content)
};

}  // namespace bowling
