// The marks "new", "hot" and "sale" on the equipment shop's tabs.
#pragma once

#include "core/define/Shop.h"

#include <map>

namespace bowling {

/// They gather as the tables are read. Reading the same tables again changes none.
class ShopBadges {
public:
    using BadgeType      = CommonDefine::BadgeType;
    using EquipTitleType = CommonDefine::EquipTitleType;
    using EquipItemTier  = CommonDefine::EquipItemTier;

    BadgeType GetMainBadgeType() const;
    BadgeType GetTitleBadgeType(EquipTitleType title_type) const;
    BadgeType GetSubBadgeType(EquipTitleType title_type, EquipItemTier sub_type) const;

protected:
    /// The mark counts what the shop lists; the newer layout also lists balls of kind 0.
    void MergeTierBadge(EquipTitleType title, EquipItemTier tier, int displayTypeB, BadgeType badge);
    void MergeGroupBadge(CommonDefine::EquipGroupType group, BadgeType badge);

private:
    std::map<EquipTitleType, std::map<EquipItemTier, BadgeType>> tiers;
    BadgeType                                                    alley{}, country{};
};

}  // namespace bowling
