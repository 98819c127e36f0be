// What the shops sell, for what, and when.
#pragma once

#include "engine/text/NamedEnum.h"

namespace engine {
class Sprite;
}

namespace bowling::CommonDefine {

/// Action of an offer button.
NAMED_ENUM(ButtonType, None, StoreMove, Purcahse)
/// Currency-shop product types.
NAMED_ENUM(ProductType, Cash, Chip, Ticket, InGameItem, Special, Refill, Diamond, Stamina, Ball = 9, Pin, Lane, GroupItem,
           DailyNonPUItem, SubscribeItem, RepurchaseChipBonus, RepurchaseDiamondBonus, Max, Etc = 99)
/// Contents of a package product.
NAMED_ENUM(PackageItemType, None = -1, Cash, Chip, Ticket, InGameItem, Ball, RefillChip, Diamond, Stamina, Pin = 10, Lane,
           Interior, Etc = 99)
/// Consumable in-game items.
NAMED_ENUM(InGameItem, None, SizeUp = 4, NoGutter, SplitBall, Rewind = 100, MaxNum)
/// Paid through the store.
NAMED_ENUM(ShopCostType, Store)
/// When a product is on sale.
NAMED_ENUM(ShopSalesPolicy, Always, LimitTime, BeginnerLimitTime, NonPULimit)
/// What a price is paid in (CashPurchase: real money through the store).
NAMED_ENUM(CostType, Cash, Chip, Ticket, ConsumeItem, Ball, Diamond, Stamina, CashPurchase)
/// Equipment shop tabs.
NAMED_ENUM(EquipTitleType, Ball, Pin, Lane, BowlingAlley, Country, VIP, Max)
/// Equipment shop sub-tabs.
NAMED_ENUM(EquipSubType, Standard, Premium, Special, Owned, Max)
/// Equipment tier.
NAMED_ENUM(EquipItemTier, Normal, Premium, Special)
/// Equipment group.
NAMED_ENUM(EquipGroupType, None, Country, BowlingAlley)
/// Shop badge.
NAMED_ENUM(BadgeType, None, New, Hot, Sale)
/// Special-offer conditions.
NAMED_ENUM(HotDealCondition, Invalid = -1, PlayCount, Level, PlayTime, LifeTime, Allin, NonBuyUser, BuyUser, StageSelect, LowChip,
           WinStreak, LoseStreak, EquipmentFullSet, PackageTimeRemainHour, UserLevel = 14, CheckCash, LoseStage, CheckChip,
           CheckTicket, TotalPurchase, PurchaseLast, ForceSuccess = 100)
/// Where a special offer may appear.
NAMED_ENUM(HotDealShowLocation, Invalid = -1, MainMenu, Result, StageSelect, SlotMachineEnd, RouletteEnd, BowlingRushEnd,
           JackpotKingEnd)

std::string_view GetBadgeName(BadgeType type);
/// The sprite of a currency; empty for items, balls and real money.
std::string_view CostIcon(CostType costType);
/// Shows the currency's icon at its natural size, or nothing where a price has none.
void SetCostIcon(CostType costType, engine::Sprite* target);

}  // namespace bowling::CommonDefine
