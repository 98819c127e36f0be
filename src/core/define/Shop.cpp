/*
 * Turns badge and currency values into sprite names, where an empty name means there is nothing to
 * draw, and puts a currency's icon on a sprite.
 */
#include "core/define/Shop.h"

#include "engine/widgets/Sprite.h"

namespace bowling::CommonDefine {

std::string_view GetBadgeName(BadgeType type) {
    switch (type) {
        case BadgeType::New: return "Icon_New";
        case BadgeType::Hot: return "Icon_Hot";
        case BadgeType::Sale: return "Icon_Sale";
        default: return {};
    }
}

std::string_view CostIcon(CostType costType) {
    switch (costType) {
        case CostType::Cash: return "Icon_Cash";
        case CostType::Chip: return "Icon_Chip";
        case CostType::Ticket: return "Icon_Ticket";
        case CostType::Diamond: return "Icon_Diamond";
        case CostType::Stamina: return "Icon_Heart";
        default: return {};
    }
}
void SetCostIcon(CostType costType, engine::Sprite* target) {
    if (!target) return;
    const std::string_view name = CostIcon(costType);
    // Alpha 0 hides an icon left from an earlier price; the next currency that has one brings it
    // back to 1, with the tint reset to white.
    target->color               = {1, 1, 1, name.empty() ? 0.f : 1.f};
    if (name.empty()) return;
    target->SetSprite(name);
    target->SetNaturalSize();
}

}  // namespace bowling::CommonDefine
