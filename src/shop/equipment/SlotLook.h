// What a slot of the equipment shop shows and offers. Every rule of all slots stands here.
#pragma once

#include "shop/equipment/EquipmentKind.h"

namespace bowling {

/// Where a slot stands: in the shop or over a match, and in which of the two ways in which equipment has been sold.
NAMED_ENUM(EquipmentLayout, New, OlderShop, OlderPopup)

/// What counts of a player for one thing.
struct SlotAccount {
    int     level = 1;
    int64_t cash = 0, chips = 0, tickets = 0, diamonds = 0, hearts = 0;
    bool    isMine = false, isInUse = false;
    int     pieces = 0, pieceCount = 0;

    static SlotAccount Of(EquipmentKind kind, int id);
};

struct SlotLook {
    enum class Action { None, Use, Buy, Activate, Spin };  ///< Activate: to use what is collected whole

    Action                  action   = Action::None;
    bool                    isInUse  = false;
    bool                    isLocked = false;  ///< until a level
    std::optional<Price>    price, struck;
    int                     percent = 0;  ///< off
    CommonDefine::BadgeType badge{};
    bool                    isForMembers = false;
    int                     collected    = -1;  ///< percent of the pieces; -1 where nobody collects

    // ---- when it is pressed
    Price due;               ///< what the player must have
    bool  canPay   = false;  ///< else he is led to where he gets more
    bool  isDirect = true;   ///< not by its pieces
};

SlotLook LookOf(const EquipmentRow& row, EquipmentKind kind, EquipmentLayout layout, const SlotAccount& account,
                CommonDefine::EquipSubType tab = CommonDefine::EquipSubType::Standard);

/// Which rows a tab lists, in the order in which it does. The older layouts have one list for all pins, and one for lanes.
std::vector<EquipmentRow> RowsOf(EquipmentKind kind, EquipmentLayout layout, CommonDefine::EquipSubType tab);

/// How many things of that kind the shop's lists offer him that he could pay for now.
int BuyableCount(EquipmentKind kind);

}  // namespace bowling
