/*
 * Picks a sprite name from a fixed table by product type and icon number.
 */
#include "shop/currency/ProductPictures.h"

#include <map>
#include <vector>

namespace bowling {

std::string_view ProductPicture(CommonDefine::ProductType type, int iconID) {
    using CommonDefine::ProductType;
    // Built once; the views point to string literals, so the returned ones stay valid.
    static const std::map<ProductType, std::vector<std::string_view>> pictures = {
        {ProductType::Cash, {"IconCash5", "IconCash4", "IconCash3", "IconCash2", "IconCash1", "IconCashBag"}},
        {ProductType::Chip, {"IconChips6", "IconChips5", "IconChips4", "IconChips3", "IconChips2", "IconChips"}},
        {ProductType::Ticket, {"IconTickets1", "IconTickets2", "IconTickets3", "IconTickets4"}},
        {ProductType::InGameItem, {"IconSizeUp", "IconGutterShield", "IconSplit"}},
        {ProductType::Diamond,
         {"IconDiamonds1", "IconDiamonds2", "IconDiamonds3", "IconDiamonds4", "IconDiamonds5", "IconDiamonds6"}},
        {ProductType::Stamina, {"StaminaICon01", "StaminaICon02", "StaminaICon03"}}};
    const auto found = pictures.find(type);
    if (found == pictures.end()) return {};
    // Clamped into the list: with four ticket pictures, 9 becomes index 3 and gives IconTickets4,
    // and -1 gives IconTickets1.
    return found->second[static_cast<size_t>(std::clamp(iconID, 0, static_cast<int>(found->second.size()) - 1))];
}

}  // namespace bowling
