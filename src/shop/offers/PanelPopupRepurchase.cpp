/*
 * Shows the bonus for buying again as a picture and an amount; BonusIcon is static, so that a slot
 * in the list of offers can use the same pictures.
 */
#include "shop/offers/PanelPopupRepurchase.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelPopupRepurchase, UIPopupPanel)

std::string_view PanelPopupRepurchase::BonusIcon(int type) {
    // The type comes as a plain int and may lie outside the enum; it then falls to the default and
    // gets an empty name.
    switch (static_cast<eRepurchaseBonusType>(type)) {
        case eRepurchaseBonusType::Gold: return "RewardIconCash";
        case eRepurchaseBonusType::Chip: return "RewardIconChip";
        case eRepurchaseBonusType::Ticket: return "RewardIconTicket";
        case eRepurchaseBonusType::Diamond: return "RewardIconDiamond";
        default: return {};
    }
}

void PanelPopupRepurchase::SetInfo(const CRepurchaseBonusInfo& info) {
    iconReward->SetSprite(BonusIcon(static_cast<int>(info.RepurchaseBonusType)));
    // An Invalid type shows 0, whatever amount came with it.
    labelNumReward->SetText(
        LocalMgr::Get("Number", info.RepurchaseBonusType == eRepurchaseBonusType::Invalid ? 0 : info.i64BonusAmount));
}

}  // namespace bowling
