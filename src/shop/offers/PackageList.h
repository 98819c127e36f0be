#pragma once

#include "core/SceneComponent.h"
#include "core/define/Shop.h"

namespace bowling {

class PanelShopLimitedEditionSlot;

/// Packages one below the other, each with its banner, its clock and its price. One whose sale ends goes.
class PackageList final : public SceneComponent {
public:
    /// Those of these kinds that he may buy now. Packages of the day are for players who have never paid.
    void Show(std::initializer_list<CommonDefine::ProductType> types);

private:
    void Step() override;
    void OnDisabled() override { Clear(); }
    void Clear();

    Ref<PanelShopLimitedEditionSlot>              originalObject;
    std::vector<Ref<PanelShopLimitedEditionSlot>> m_listSlots;

    FIELDS(originalObject)
};

}  // namespace bowling
