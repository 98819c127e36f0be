/*
 * Reads two tables, the symbol rows with their prizes and the multiples of each bet, and answers
 * lookups from them. Load fills both lists; while they are empty, and for unknown keys, the
 * lookups give neutral values instead of failing. Both lists keep the order of the table, and
 * GetMaxBonus depends on that. A multiple leads to a look in two steps: GetGrade turns it into its
 * place in the bet's list, and GetResultType compares that place with the configured thresholds.
 */
#include "minigames/slots/SlotMachineInfoManager.h"

#include "core/ShardConfigInfo.h"
#include "core/Table.h"

namespace bowling {

namespace {

/// As the table has it: up to ten multiples, each with its chance. One without a chance is not offered.
struct BonusRow : SlotMachineInfoManager::BonusInfo {
    std::array<int, 10> multiples{}, chances{};
};

template <class Rows, class Test>
auto Find(const Rows& rows, Test test) {
    // The first match wins. A miss gives an empty pointer, so callers test the result before they
    // read from it.
    const auto found = std::ranges::find_if(rows, test);
    return found == rows.end() ? nullptr : *found;
}

}  // namespace

void SlotMachineInfoManager::Load() {
    m_icons = ReadTable<IconInfo>("New_RefSlotMachine_Probability.xts", {{"ID", &IconInfo::id},
                                                                         {"TicketType", &IconInfo::ticketType},
                                                                         {"Combination1", &IconInfo::icon1},
                                                                         {"Combination2", &IconInfo::icon2},
                                                                         {"Combination3", &IconInfo::icon3},
                                                                         {"BasePrize", &IconInfo::prize},
                                                                         {"Probability", &IconInfo::chance}});

    std::vector<std::string> names;
    for (const char* name : {"Multiple", "WinRatio"})
        for (int i = 1; i <= 10; ++i) names.push_back(name + std::to_string(i));
    std::vector<Column<BonusRow>> columns{{"TicketType", &BonusRow::ticketType}, {"TicketCount", &BonusRow::ticketCount}};
    for (size_t i = 0; i < names.size(); ++i)
        columns.emplace_back(names[i], [i](BonusRow& row, std::string_view text) {
            // The names run Multiple1 to Multiple10, then WinRatio1 to WinRatio10. Index 12 is
            // therefore WinRatio3 and fills chances[2].
            return ReadCell(text, i < 10 ? row.multiples[i] : row.chances[i - 10]);
        });
    m_bonuses.clear();
    for (const auto& row : ReadTable<BonusRow>("New_RefSlotMachine_ExtraMultiple.xts", columns)) {
        // Both lists grow in step, so equal places belong together. Multiples 2, 5, 10 with
        // chances 5, 0, 3 become {2, 10} and {5, 3}; the grade of 10 is then 1, not 2.
        for (size_t i = 0; i < row->multiples.size(); ++i)
            if (row->chances[i] > 0) row->listBonus.push_back(row->multiples[i]), row->listChance.push_back(row->chances[i]);
        m_bonuses.push_back(row);
    }
}

std::shared_ptr<SlotMachineInfoManager::IconInfo>  SlotMachineInfoManager::FindIcon(int id) const { return FindRow(m_icons, id); }
std::shared_ptr<SlotMachineInfoManager::BonusInfo> SlotMachineInfoManager::FindBonus(int ticketCount) const {
    return Find(m_bonuses, [=](const auto& row) { return row->ticketCount == ticketCount; });
}

int SlotMachineInfoManager::GetTicketCount(SlotMachineTicketType type) const {
    const auto row = BonusOf(type);
    return row ? row->ticketCount : 0;
}
std::shared_ptr<const SlotMachineInfoManager::BonusInfo> SlotMachineInfoManager::BonusOf(SlotMachineTicketType type) const {
    return Find(m_bonuses, [=](const auto& bonus) { return bonus->ticketType == type; });
}
std::vector<std::shared_ptr<const SlotMachineInfoManager::IconInfo>> SlotMachineInfoManager::IconsOf(
    SlotMachineTicketType type) const {
    // Copies the pointers, not the rows, and the erasing keeps their order.
    std::vector<std::shared_ptr<const IconInfo>> icons(m_icons.begin(), m_icons.end());
    std::erase_if(icons, [=](const auto& icon) { return icon->ticketType != type; });
    return icons;
}
void SlotMachineInfoManager::GetIconInfo(int id, int& icon1, int& icon2, int& icon3) const {
    // An unknown id leaves the defaults, three zeros, which stand for any symbol.
    const IconInfo any, info = FindIcon(id) ? *FindIcon(id) : any;
    icon1 = info.icon1, icon2 = info.icon2, icon3 = info.icon3;
}
SlotMachineInfoManager::SlotMachineTicketType SlotMachineInfoManager::GetIconTicketType(int id) const {
    return FindIcon(id) ? FindIcon(id)->ticketType : SlotMachineTicketType::Invalid;
}
std::vector<int> SlotMachineInfoManager::IconIds() const {
    std::vector<int> ids;
    for (const auto& row : m_icons) ids.push_back(row->id);
    return ids;
}

std::vector<int> SlotMachineInfoManager::GetBonusList(int ticketCount) const {
    const auto row = FindBonus(ticketCount);
    // Without such a bet the only multiple is 1, which leaves a prize as it is.
    return row ? row->listBonus : std::vector{1};
}
int SlotMachineInfoManager::GetGrade(int ticketCount, int bonus) const {
    const std::vector<int> bonuses = GetBonusList(ticketCount);
    const auto             found   = std::ranges::find(bonuses, bonus);
    // A multiple that is not in the list gets grade 0, the same as the first one in it.
    return found == bonuses.end() ? 0 : static_cast<int>(found - bonuses.begin());
}
SlotMachineInfoManager::SlotMachineResultType SlotMachineInfoManager::GetResultType(int grade) const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    // The higher class is tested first: a grade that reaches both thresholds has to count as a
    // mega win.
    if (grade >= config.SlotMachineGradeMegaWin()) return SlotMachineResultType::MegaWin;
    return grade >= config.SlotMachineGradeBigWin() ? SlotMachineResultType::BigWin : SlotMachineResultType::Normal;
}

/// Counts the rows before that of the bet too: nobody is promised less for a higher bet.
int SlotMachineInfoManager::GetMaxBonus(SlotMachineTicketType type) const {
    // The maximum runs on from row to row. If the rows' best multiples are 3, 10 and 5, the third
    // bet still answers 10. A bet that is not in the table gives 0, and with it a best prize of 0.
    int best = 1;
    for (const auto& row : m_bonuses) {
        for (const int bonus : row->listBonus) best = std::max(best, bonus);
        if (row->ticketType == type) return best;
    }
    return 0;
}
int SlotMachineInfoManager::GetMaxPrize(SlotMachineTicketType type) const {
    int best = 0;
    for (const auto& row : m_icons)
        if (row->ticketType == type) best = std::max(best, row->prize);
    return best;
}
int SlotMachineInfoManager::MaxBonus() const {
    int best = 1;
    // Each call walks the list again from the start, so the cost grows with the square of the
    // number of bets.
    for (const auto& row : m_bonuses) best = std::max(best, GetMaxBonus(row->ticketType));
    return best;
}

}  // namespace bowling
