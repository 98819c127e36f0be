#pragma once

#include "core/SceneComponent.h"

namespace bowling {

struct CashShopInfo;

/// What members get every day, side by side.
class MemberGifts final : public SceneComponent {
public:
    void Show(const CashShopInfo& membership);

private:
    std::vector<Ref<Object>> gifts;
    FIELDS(gifts)
};

}  // namespace bowling
