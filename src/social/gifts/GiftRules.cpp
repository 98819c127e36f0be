/*
 * Holds the table of what friends can give each other, with amount, waiting time, texts and notice
 * for each kind, and looks a row up by kind.
 */
#include "social/gifts/GiftRules.h"

#include "core/ShardConfigInfo.h"
#include "ui/PopupUI.h"

namespace bowling {

constexpr GiftRules Rows[] = {
    {.gift       = {RewardType::Stamina, 0, 1},
     .hours      = &ShardConfigInfo::StaminaGiftPeriodpHours,
     .given      = {"GiftText_Heart", "SendHeartMsg_"},
     .asked      = {"GiftText_AskHeart", "ReqHeartMsg_"},
     .sprite     = "heart",
     .openNotice = PopupUI::OpenGiftHeart},
    {.gift       = {RewardType::Chip, 0, 300},
     .hours      = &ShardConfigInfo::ChipGiftPeriodpHours,
     .given      = {"GiftText_Chip", "SendMsg_"},
     .asked      = {"GiftText_AskChip", "ReqMsg_"},
     .sprite     = "chip",
     .openNotice = PopupUI::OpenGiftChip},
};

// Returns a pointer into the constant table, valid for the whole run. The first match wins, so a
// second row of the same kind would never be found.
const GiftRules* GiftRulesOf(RewardType what) {
    const auto row = std::ranges::find(Rows, what, [](const GiftRules& rules) { return rules.gift.Type; });
    return row == std::end(Rows) ? nullptr : row;
}

}  // namespace bowling
