/*
 * Tells what things cost in a match and what worn equipment brings there. EffectsOf is the common
 * step for the latter: it goes from the worn thing to its effect group, and gives nothing if the
 * thing is unknown or does not work on that stage. BenefitOf turns the first effect into chips,
 * while ExpRateOf adds up those for experience.
 */
#include "server/matches/Prices.h"

#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "server/rooms/Records.h"

namespace bowling {

using CommonDefine::CostType;
using CommonDefine::EquipTitleType;
using CommonDefine::InGameItem;

Value ValueOf(CostType type) {
    switch (type) {
        case CostType::Chip: return Value::Chips;
        case CostType::Ticket: return Value::Tickets;
        case CostType::Diamond: return Value::Diamonds;
        case CostType::Stamina: return Value::Hearts;
        // Whatever is not listed above is paid in cash, so another currency needs its own case.
        default: return Value::Cash;
    }
}

std::optional<std::pair<Value, int64_t>> PriceOfItem(int item) {
    // Checked before the cast below. It takes the items of a match to be numbered without other
    // things between these two.
    if (item < static_cast<int>(InGameItem::SizeUp) || item > static_cast<int>(InGameItem::SplitBall)) return {};
    return std::pair(Value::Cash, ShopInfoManager::Instance()->GetIngameItemProductInfoCost(InGameItem(item)));
}

/// Their effects, where they work.
static std::vector<EffectInfoManager::Effect> EffectsOf(const Player& player, EquipTitleType type, int stage) {
    const int worn = WornOf(player, type);
    // Alleys have no condition on the stage, so their effects work everywhere.
    if (type == EquipTitleType::BowlingAlley) {
        const auto alley = EquipmentInfoManager::Instance()->GetInteriorInfo(worn);
        return alley ? EffectInfoManager::Instance()->GetEffectInfos(alley->EffectGroupID)
                     : std::vector<EffectInfoManager::Effect>();
    }
    const auto design = EquipmentInfoManager::Instance()->GetCollectEquipmentInfo(worn);
    // Conditions are texts: "0" stands for every stage, "12" for stage 12 alone. An empty list
    // works nowhere.
    const bool works  = design && std::ranges::any_of(design->stageCondition, [&](const std::string& where) {
                           return where == "0" || where == std::to_string(stage);
                       });
    return works ? EffectInfoManager::Instance()->GetEffectInfos(design->effectGroupID)
                 : std::vector<EffectInfoManager::Effect>();
}

int64_t BenefitOf(const Player& player, bool isWinner, int stage, int64_t fee) {
    const auto effects = EffectsOf(player, isWinner ? EquipTitleType::Lane : EquipTitleType::Pin, stage);
    // A fee of 250 at 3 percent gives 7, as the division drops the rest; it comes last so that
    // small rates are not lost. A negative rate counts as 0.
    return effects.empty() ? 0 : fee * std::max(0, effects.front()->nRateValue) / 100;  // the result card shows the first one
}

// Rates are added, not multiplied: 5 from the pins, 10 from the lane and 20 from the alley make
// 35. Several such effects in one group all count.
int ExpRateOf(const Player& player, int stage) {
    int rate = 0;
    for (const auto type : {EquipTitleType::Pin, EquipTitleType::Lane, EquipTitleType::BowlingAlley})
        for (const auto& effect : EffectsOf(player, type, stage))
            if (CEffectType{effect->nEffectID}.GetSkillType() == eEffectSkillType::IncreaseExp) rate += effect->nRateValue;
    return rate;
}

}  // namespace bowling
