// The slot machine's tables. The game server decides each spin; they tell what it looks like.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Minigames.h"

#include <map>

namespace bowling {

class SlotMachineInfoManager : public OVSingleton<SlotMachineInfoManager> {
public:
    using SlotMachineTicketType = CommonDefine::SlotMachineTicketType;
    using SlotMachineResultType = CommonDefine::SlotMachineResultType;

    /// Symbols are 0 for any one, else their place in `spriteName`, from 1.
    struct IconInfo {
        int                   id         = 0;
        SlotMachineTicketType ticketType = SlotMachineTicketType::Free;
        int                   icon1 = 0, icon2 = 0, icon3 = 0;
        int                   prize  = 0;  ///< chips, before the bonus
        int                   chance = 0;  ///< weight among those of its bet
    };
    /// The multiples that a bet can win, and the weight of each.
    struct BonusInfo {
        SlotMachineTicketType ticketType  = SlotMachineTicketType::Free;
        int                   ticketCount = 0;
        std::vector<int>      listBonus, listChance;
    };
    static constexpr const char* spriteName[] = {"reel-777", "reel-7", "reel-bar3", "reel-bar2", "reel-bar1", "reel-cherry"};

    void Load();

    int                   GetTicketCount(SlotMachineTicketType type) const;
    void                  GetIconInfo(int id, int& icon1, int& icon2, int& icon3) const;
    SlotMachineTicketType GetIconTicketType(int id) const;
    std::vector<int>      IconIds() const;  ///< in the order of the table
    /// What a bet can show, and what it can be multiplied by. None if there is no such bet.
    std::vector<std::shared_ptr<const IconInfo>> IconsOf(SlotMachineTicketType type) const;
    std::shared_ptr<const BonusInfo>             BonusOf(SlotMachineTicketType type) const;

    // ---- by the tickets that a spin costs
    std::vector<int>      GetBonusList(int ticketCount) const;
    int                   GetGrade(int ticketCount, int bonus) const;
    SlotMachineResultType GetResultType(int grade) const;
    SlotMachineResultType GetResultType(int ticketCount, int bonus) const { return GetResultType(GetGrade(ticketCount, bonus)); }

    // ---- the best there is, for one bet or all
    int     GetMaxBonus(SlotMachineTicketType type) const;
    int     GetMaxPrize(SlotMachineTicketType type) const;
    int64_t GetBestPrize(SlotMachineTicketType type) const { return int64_t{GetMaxBonus(type)} * GetMaxPrize(type); }
    int     MaxBonus() const;

    int64_t               LastTotalWinning = 0;  ///< chips
    SlotMachineResultType LastResultType   = SlotMachineResultType::Normal;

private:
    std::shared_ptr<IconInfo>  FindIcon(int id) const;
    std::shared_ptr<BonusInfo> FindBonus(int ticketCount) const;

    std::vector<std::shared_ptr<IconInfo>>  m_icons;
    std::vector<std::shared_ptr<BonusInfo>> m_bonuses;
};

}  // namespace bowling
