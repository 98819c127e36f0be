/*
 * Paints one calendar day from a reward that may be null and today's number, and maps reward kinds
 * to sprite names for the popup's own gift picture as well.
 */
#include "rewards/center/PanelPopupAttendSlot.h"

#include "core/UILocalizationManager.h"
#include "data/AttendanceManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelPopupAttendSlot, Component)

using CommonDefine::AttendanceRewardType;

const char* PanelPopupAttendSlot::IconOf(const AttendacneRewardInfo& reward) {
    switch (reward.RewardAttendanceType) {
        case AttendanceRewardType::Chip: return "chip";
        case AttendanceRewardType::Ticket: return "ticket";
        case AttendanceRewardType::Cash: return "cash";
        case AttendanceRewardType::Diamond: return "gem";
        case AttendanceRewardType::Stamina: return "heart";
        // One reward kind covers two items, so the item id decides; whatever is not SizeUp gets
        // the gutter shield.
        case AttendanceRewardType::NoGutter_SizeUp:
            return reward.itemId == CommonDefine::InGameItem::SizeUp ? "IconSizeUp" : "IconGutterShield";
        default: return nullptr;
    }
}

void PanelPopupAttendSlot::Play(const AttendacneRewardInfo* reward, int currentDay) {
    number->SetText(std::to_string(AttendDays));
    const char* picture = reward ? IconOf(*reward) : nullptr;
    icon->SetActive(picture);
    label->SetActive(picture);
    // A picture exists only where reward is not null, so the count below can read it without a
    // check of its own.
    if (picture) icon->SetSprite(picture);
    if (picture) label->SetText(LocalMgr::Get("NumberX", reward->Count));
    // With today at 3, day 3 gets depth 1 and the others 0; below, day 2 plays Confirm1_Stop, day
    // 3 Confirm1_Play and day 4 Confirm1_Off.
    Owner()->Get<Widget>()->depth = AttendDays == currentDay;  // it grows over its neighbours
    _animation()->Play(AttendDays < currentDay ? "Confirm1_Stop" : AttendDays == currentDay ? "Confirm1_Play" : "Confirm1_Off");
}

}  // namespace bowling
