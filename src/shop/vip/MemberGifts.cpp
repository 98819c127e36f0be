/*
 * Fills a row of gift objects from the package of a membership. Show walks the package's items,
 * takes those marked as a VIP bonus and gives each the next free object, with a sprite name from
 * IconOf and a localised amount.
 */
#include "shop/vip/MemberGifts.h"

#include "data/shop/ShopInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(MemberGifts, Component)

static std::string_view IconOf(const PackageItemInfo& item) {
    using CommonDefine::PackageItemType;
    switch (item.packageItemType) {
        case PackageItemType::Cash: return "cash";
        case PackageItemType::Chip: return "chip";
        case PackageItemType::Ticket: return "ticket";
        case PackageItemType::Diamond: return "gem";
        case PackageItemType::Stamina: return "heart";
        case PackageItemType::InGameItem:
            // Every in-game item but NoGutter gets the magnet.
            return item.itemId == static_cast<int>(CommonDefine::InGameItem::NoGutter) ? "shield" : "magnet";
        default: return "gift";
    }
}

void MemberGifts::Show(const CashShopInfo& membership) {
    size_t shown = 0;
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(membership.packageItemID)) {
        // Bonuses beyond the last object are left out, which also keeps the index in range.
        if (!item->isVIPBonus || shown == gifts.size()) continue;
        const auto& gift = gifts[shown++];
        gift->SetActive(true);
        gift->FindBelow("icon")->Get<Sprite>()->SetSprite(IconOf(*item));
        gift->FindBelow("amount")->Get<Label>()->SetText(Localisation::Get("Number", item->amount));
    }
    // Hides what an earlier call may have left on: with five objects and three bonuses, the last
    // two go dark.
    for (; shown < gifts.size(); ++shown) gifts[shown]->SetActive(false);
}

}  // namespace bowling
