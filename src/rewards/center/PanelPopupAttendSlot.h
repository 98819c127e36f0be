#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

struct AttendacneRewardInfo;

/// One day of the calendar: past, today or still to come, with what it brings.
class PanelPopupAttendSlot final : public SceneComponent {
public:
    int Day() const { return AttendDays; }
    /// A day without a present stays empty.
    void Play(const AttendacneRewardInfo* reward, int currentDay);

    /// The picture of a present; none for what there is no picture of.
    static const char* IconOf(const AttendacneRewardInfo& reward);

private:
    int AttendDays = 0;

    Ref<Label>  number, label;
    Ref<Sprite> icon;
    FIELDS(AttendDays, number, label, icon)
};

}  // namespace bowling
