// What stands on the shop's shelves: the rows of its tables.
#pragma once

#include "core/define/Shop.h"
#include "engine/time/DateTime.h"

namespace bowling {

using namespace engine;

/// A product that is paid through the platform's store. Prices are in currency units.
struct CashShopInfo {
    int                           id          = 0;
    CommonDefine::ProductType     productType = CommonDefine::ProductType::Cash;
    std::string                   productName;
    std::string                   productId;  ///< at the store
    std::string                   productDesc;
    int                           packageItemID   = 0;      ///< what it holds
    bool                          isRepurchase    = false;  ///< may be bought again
    CommonDefine::ShopSalesPolicy shopSalesPolicy = CommonDefine::ShopSalesPolicy::Always;
    CommonDefine::ButtonType      buttonType      = CommonDefine::ButtonType::None;
    DateTime                      SaleEndDate;       ///< the calendar's first day if it has none
    float                         activePeriod = 0;  ///< of the offers for new accounts, in seconds
    float                         retailPrice = 0, price = 0, discountRate = 0;
    bool                          isBestDeal = false;
    std::string                   shopUrl, popupUrl;         ///< pictures
    int                           viewID               = 0;  ///< its place on the page
    bool                          isDisplay            = false;
    int                           salePercentage       = 0;
    bool                          isRepurchaseBonus    = false;
    int                           repurchaseBonusType  = 0;  ///< an eRepurchaseBonusType
    int64_t                       repurchaseBonusValue = 0;
    int                           subscriptionPeriod   = 0;  ///< days
};

/// One thing of a package.
struct PackageItemInfo {
    int                           id              = 0;  ///< the package
    CommonDefine::PackageItemType packageItemType = CommonDefine::PackageItemType::Cash;
    int                           itemId          = 0;
    int64_t retailAmount = 0, amount = 0, EventAmount = 0;  ///< plain, with the usual bonus, during an offer
    int     iconID     = 0;
    bool    isVIPBonus = false;  ///< members get it once a day
};

struct BallShopProductInfo {
    int                         id = 0;
    std::string                 codeName;
    int                         ballId   = 0;
    int                         buyLevel = 0;  ///< below it the ball is to be unlocked instead
    CommonDefine::CostType      unlockCostType{}, buyCostType{}, buySaleCostType{};
    int                         unlockCostValue = 0, buyCostValue = 0, buySaleValue = 0;
    int                         viewId      = 0;
    int                         displayType = 0, displayTypeB = 0;  ///< the second says which lists show it
    int                         salePercentage = 0;
    int                         CashShopID     = 0;  ///< the product where the price is real money
    CommonDefine::BadgeType     Badge{};
    CommonDefine::EquipItemTier EquipItemTier{};
};

/// A design of pins or of a lane.
struct CollectEquipmentShopProductInfo {
    enum class Type { Pin, Lane };

    Type                        type = Type::Pin;
    int                         id   = 0;  ///< of the pins or the lane
    std::string                 codeName;
    CommonDefine::CostType      buyCostType{}, directBuyCostType{};  ///< to use a complete one; to have it without collecting
    int                         buyCostValue = 0, directBuyCostValue = 0;
    int                         displayType = 0, displayTypeB = 0;
    int                         viewId = 0, buyLevel = 0;
    CommonDefine::CostType      buyNewCostType{}, buySaleCostType{};  ///< of the newer layout
    int                         buyNewCostValue = 0, buySaleCostValue = 0;
    int                         CashBuyCost = 0;  ///< in place of diamonds
    int                         CashShopID  = 0;
    CommonDefine::BadgeType     Badge{};
    CommonDefine::EquipItemTier EquipItemTier{};
    int                         salePercentage = 0;
};

struct IngameItemProductInfo {
    int                      id = 0;
    CommonDefine::InGameItem itemId{};
    CommonDefine::CostType   costType{};
    int                      costValue = 0;
};

/// Ball, pins and lane of a country, or an alley with all that belongs to it.
struct EquipGroupShopInfo {
    int                          ID = 0;
    std::string                  Name;
    CommonDefine::EquipGroupType EquipGroupType{};
    int                          PackageItemID = 0;
    CommonDefine::CostType       CostType{};
    int                          CostValue  = 0;
    bool                         IsDisplay  = false;
    int                          ViewID     = 0;
    int                          CashShopID = 0;
    CommonDefine::BadgeType      Badge{};
    std::string                  ImageID;
};

/// Chips for a player whom a game has left with few.
struct RefillInfo {
    int     id      = 0;
    int64_t minChip = 0, maxChip = 0;
    int     shopProductId = 0;
};

NAMED_ENUM(eRepurchaseBonusType, Invalid = -1, Gold, Chip, Ticket, Diamond = 6)

/// What comes on top when somebody buys again soon.
struct CRepurchaseBonusInfo {
    DateTime             dtEndTime;
    eRepurchaseBonusType RepurchaseBonusType = eRepurchaseBonusType::Invalid;
    int64_t              i64BonusAmount      = 0;
};

}  // namespace bowling
