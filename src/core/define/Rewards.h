// Why and with what players are rewarded.
#pragma once

#include "engine/text/NamedEnum.h"

namespace bowling::CommonDefine {

/// One-off reward reasons.
NAMED_ENUM(RewardType, Invalid = -1, Rate, FacebookLogin, FacebookLikeIt, FacebookFeedMsg, InviteFriends_3, InviteFriends_5,
           InviteFriends_10, InviteFriends_20, InviteFriends_30, InviteFriends_40, TwitterLogin, Advertisement,
           Advertisement_CSItem, InviteQuiescenceFriends, Advertisement_Diamond, CrossPromotion_1, CrossPromotion_2,
           CrossPromotion_3, TwitterFeedMsg, FreePack_19, FreePack_20, FreePack_21, ProgressReward, MaxNum)
/// Periodic reward reasons.
NAMED_ENUM(PeriodicRewardType, Invalid = -1, TwitterFeed, FacebookFeed, VideoAD_Offer1, VideoAD_Offer2,
           ePeriodicRewardType_Progressive, MaxNum)
/// Kind of a reward or price (Gold is the cash currency).
NAMED_ENUM(RewardCostType, Invalid = -1, Gold, Chip, Ticket, ConsumeItem, Ball, Diamond, Stamina)
/// Free-chip collection relative to its cool-down.
NAMED_ENUM(CollectType, INvalid = -1, After_CoolTime, Befor_CoolTime)
/// Attendance calendar rewards.
NAMED_ENUM(AttendanceRewardType, Invalid = -1, Chip = 1, Ticket, Cash, NoGutter_SizeUp = 5, Diamond, Stamina)
/// Gift contents.
NAMED_ENUM(GiftType, Invalid = -1, Gold, Chip, Ticket, ConsumeItem, Ball, Message, Diamond, Cnt)

}  // namespace bowling::CommonDefine
