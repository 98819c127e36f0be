#include "server/matches/Prices.h"

namespace bowling {

using CommonDefine::CostType;
using CommonDefine::InGameItem;

Value ValueOf(CostType type) {
    switch (type) {
        case CostType::Chip: return Value::Chips;
        case CostType::Ticket: return Value::Tickets;
        case CostType::Diamond: return Value::Diamonds;
        case CostType::Stamina: return Value::Hearts;
        default: return Value::Cash;
    }
}

std::optional<std::pair<Value, int64_t>> PriceOfItem(int item) {
    constexpr int Cash = 3;
    if (item < static_cast<int>(InGameItem::SizeUp) || item > static_cast<int>(InGameItem::SplitBall)) return {};
    return std::pair(Value::Cash, Cash);
}

int64_t BenefitOf(const Player&, bool, int, int64_t) { return 0; }

}  // namespace bowling
