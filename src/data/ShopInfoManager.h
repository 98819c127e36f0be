// What the shop sells.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "data/SaleWindows.h"

namespace bowling {

/// A product that is paid through the platform's store.
struct CashShopInfo {
    int                       id          = 0;
    CommonDefine::ProductType productType = CommonDefine::ProductType::Etc;
    std::string               productId;  ///< at the store

    CommonDefine::ShopSalesPolicy shopSalesPolicy = CommonDefine::ShopSalesPolicy::Always;
    DateTime                      SaleEndDate;             ///< the calendar's first day if there is none
    int                           activePeriod       = 0;  ///< seconds of an account's life
    bool                          isRepurchaseBonus  = false;
    int                           subscriptionPeriod = 0;  ///< days
};

struct PackageItemInfo {
    CommonDefine::PackageItemType packageItemType = CommonDefine::PackageItemType::None;
};

/// What comes on top when somebody buys again soon.
struct CRepurchaseBonusInfo {
    int64_t i64BonusAmount = 0;
};

class ShopInfoManager : public OVSingleton<ShopInfoManager>, public SaleWindows {
public:
    std::shared_ptr<CashShopInfo> GetCashShopInfo(int) const { return nullptr; }
    /// In cash.
    int                                           GetIngameItemProductInfoCost(CommonDefine::InGameItem) const { return 0; }
    std::shared_ptr<CashShopInfo>                 GetCashShopInfoFromProductID(std::string_view) const { return nullptr; }
    std::vector<std::shared_ptr<PackageItemInfo>> GetPackageItemInfos(int) const { return {}; }
};

}  // namespace bowling
