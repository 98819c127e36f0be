// Where notices lead to, and when the lobby asks something.
#pragma once

#include "engine/text/NamedEnum.h"

namespace bowling::CommonDefine {

/// Kind of unlock.
NAMED_ENUM(UnLockTypes, Challenge, Saga)
/// Where a daily popup is shown.
NAMED_ENUM(DailyLocation, Invalid = -1, MainMenu, Challenge1, Challenge2)
/// Lobby jump targets of server notices.
NAMED_ENUM(NoticeMove, Invalid = -1, StageSelect_1on1, StageSelect_Single, WeeklyChallenge, SlotMachine, Roulette, HighLow,
           PlayWithFriends, RewardCenter, Shop, Shop_Special, Shop_Chip, Shop_Cash, Shop_Ticket, Shop_IngameItem, Shop_Ball,
           Shop_OpenMainShopBallSpecial, Shop_OpenMainShopPinSpecial, Shop_OpenMainShopLaneSpecial, Shop_BallSpecial,
           Shop_PinSpecial, Shop_LaneSpecial, MinigameJackpotKingUI, Tournament, StageSelect_TrickShot)
/// A/B grouping source.
NAMED_ENUM(ABTestType, eNone, eOmniata, eNorva)

constexpr int ratePopupStartPlayCount       = 3;   ///< play count at which the rate-the-app prompt starts
constexpr int ratePopupDelayPlayCount       = 5;   ///< play count between rate-the-app prompts
constexpr int facebookLoginAdDelayPlayCount = 10;  ///< play count between social sign-in prompts

}  // namespace bowling::CommonDefine
