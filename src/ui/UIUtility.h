// What many screens do with labels, icons and lists.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Rewards.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling::UIUtility {

using VoidDelegate = Action<>;

/// In full as long as its place has room for it.
std::string BalanceText(int64_t balance);
/// Counts a label from one amount to another: it begins after startTime and ends at endTime, in seconds from now.
///     Run(UIUtility::ChipLabelAnim(labelChip, 0.5f, 2, before, after));
Routine ChipLabelAnim(Ref<Label> label, float startTime, float endTime, int64_t startChip, int64_t endChip,
                      bool setFirstTime = true, VoidDelegate delegateEnd = {});
/// Blinks yellow and white, then stays yellow for the rest of the time.
Routine WaitState(Ref<Label> label, float waitTime, VoidDelegate delegateEnd = {});

/// The text if the label can show it, else the other: a player's name or his id.
std::string SetLabelTextPossible(const Label* label, const std::string& text, const std::string& failText);
/// The first word of a name; a long one without blanks is cut.
void SetUserName(Label* label, std::string_view strName);

/// A maximum below 0 is none.
constexpr bool IsConditionValueOk(int64_t curValue, int64_t goalValueMin, int64_t goalValueMax) {
    return curValue >= goalValueMin && (goalValueMax < 0 || curValue <= goalValueMax);
}

/// The icon of a reward, in one of two widgets: a ball's is a texture, all others are sprites. Either may be missing.
void SetRewardImage(CommonDefine::RewardCostType eType, int nID, Sprite* sprite, Picture* texture);
void SetSprite(std::string_view name, Sprite* sprite, Picture* texture);
void SetTexture(CommonDefine::RewardCostType eType, int nID, Sprite* sprite, Picture* texture);

/// Moves the scroll view on the object, or the one that its drag handle moves, to a place, as far as the content goes.
void ScrollViewMoveRelative(Object* object, Vec3 moveRelative, bool bounds);

}  // namespace bowling::UIUtility
