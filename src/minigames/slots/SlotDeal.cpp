#include "minigames/slots/SlotDeal.h"

#include "engine/math/Random.h"
#include "minigames/slots/SlotMachineInfoManager.h"

namespace bowling::SlotDeal {

using Icon    = SlotMachineInfoManager::IconInfo;
using Symbols = std::array<int, 3>;

/// Takes each symbol that the row names out of those that lie there. False if one is missing.
static bool Completes(const Icon& row, const Symbols& symbols, std::array<bool, 3>& isCounted) {
    isCounted = {};
    for (const int wanted : {row.icon1, row.icon2, row.icon3}) {
        if (!wanted) continue;
        size_t i = 0;
        while (i < symbols.size() && (isCounted[i] || symbols[i] != wanted)) ++i;
        if (i == symbols.size()) return false;
        isCounted[i] = true;
    }
    return true;
}

int RowOf(int ticketType, const Symbols& symbols) {
    std::shared_ptr<const Icon> best;
    std::array<bool, 3>         isCounted;
    for (const auto& row : SlotMachineInfoManager::Instance()->IconsOf(SlotMachineInfoManager::SlotMachineTicketType(ticketType)))
        if ((!best || row->prize > best->prize) && Completes(*row, symbols, isCounted)) best = row;
    return best ? best->id : 0;
}

/// Any may complete a better row, which would then be paid too little: then it is dealt again.
Symbols Deal(int row) {
    constexpr int                 Others = 5;  // symbols that stand for any: the last one, the cherry, pays by itself
    constexpr int                 Enough = 1000;
    const SlotMachineInfoManager& table  = *SlotMachineInfoManager::Instance();
    const int                     bet    = static_cast<int>(table.GetIconTicketType(row));
    Symbols                       drawn{};
    for (int i = 0; i < Enough; ++i) {
        table.GetIconInfo(row, drawn[0], drawn[1], drawn[2]);
        for (int& symbol : drawn)
            if (!symbol) symbol = Random::Range(1, Others + 1);
        const int worth = RowOf(bet, drawn);
        if (!worth || worth == row) break;
    }
    Random::Shuffle(drawn);
    return drawn;
}

std::array<bool, 3> Counted(int row, const Symbols& symbols) {
    Icon icon;
    SlotMachineInfoManager::Instance()->GetIconInfo(row, icon.icon1, icon.icon2, icon.icon3);
    std::array<bool, 3> isCounted;
    Completes(icon, symbols, isCounted);
    return isCounted;
}

}  // namespace bowling::SlotDeal
