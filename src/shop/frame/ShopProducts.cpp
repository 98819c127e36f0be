// The way to one product, wherever the shop keeps it.
#include "data/AccountManager.h"
#include "data/equipment/EquipmentManager.h"
#include "data/shop/ShopInfoManager.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentSets.h"
#include "shop/equipment/PanelBallMain.h"
#include "shop/equipment/PanelShopEquipMent.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

using CommonDefine::EquipItemTier;
using CommonDefine::EquipSubType;
using CommonDefine::EquipTitleType;

// Chooses tab and row before the equipment shop is opened. An unknown ball or one that must stay
// hidden leaves the earlier choice in place, and the shop still opens.
static void PointToBall(int id) {
    const bool isNew = ABTestManager::Instance()->IsNewPinLane();
    const auto row   = ShopInfoManager::Instance()->GetBallProductInfo(id);
    if (!row) return;
    const bool isMine = EquipmentManager::Instance()->IsMyBall(id);
    // Who keeps away from chance does not see what the wheel gives.
    constexpr int ByWheel = 2;
    // In the old layout this hides each special ball that he does not own; in the new one just
    // those from the wheel. A ball he owns is shown in either case.
    if (!isMine && row->EquipItemTier == EquipItemTier::Special && AccountManager::Instance()->IsDeliberate &&
        (!isNew || row->displayTypeB == ByWheel))
        return;
    // The tier's number is taken over as the tab's, so both enums have to number the tiers alike.
    // A ball he owns goes to the tab of owned ones, whatever its tier.
    const auto tab = isMine ? EquipSubType::Owned : EquipSubType(static_cast<int>(row->EquipItemTier));
    isNew ? PanelBallMain::OpenOn(tab, row->viewId) : PanelShopBallMain::OpenOn(tab, row->viewId);
}

// Tells the page which row to show and then opens it; the order matters because the choice lies in
// statics that are set ahead of the page. Without a row the shop opens on the kind that was asked
// for, with the earlier choice of row.
void ShopUI::ShowProduct(EquipTitleType kind, int id) {
    const auto row = kind == EquipTitleType::Ball ? nullptr : ShopInfoManager::Instance()->GetCollectEquipmentProductInfo(id);
    if (kind == EquipTitleType::Ball) PointToBall(id);
    // The old layout takes a bare row id, the new one a tab as well.
    if (row && !ABTestManager::Instance()->IsNewPinLane()) {
        PanelShopBall::_nViewID = row->viewId;
    } else if (row) {
        const auto tab = EquipSubType(static_cast<int>(row->EquipItemTier));
        // What is not a pin set counts as a lane here, balls having been dealt with above.
        // Countries and alleys need the other overload.
        kind == EquipTitleType::Pin ? PanelPinMain::OpenOn(tab, row->viewId) : PanelLaneMain::OpenOn(tab, row->viewId);
    }
    OpenEquipmentShop(kind, false);
}

void ShopUI::ShowProduct(const EquipGroupShopInfo& group) {
    // Two pages, each with its own static for the chosen group; the one that matches is set before
    // the shop opens.
    const bool isAlley = group.EquipGroupType == CommonDefine::EquipGroupType::BowlingAlley;
    (isAlley ? PanelBowlingAlleyMain::_nViewID : PanelCountryMain::_nViewID) = group.ID;
    OpenEquipmentShop(isAlley ? EquipTitleType::BowlingAlley : EquipTitleType::Country, false);
}

/// The page of the first such thing in a package.
static void ShowPackage(int packageID, CommonDefine::PackageItemType type, EquipTitleType kind) {
    // Stops at the first match: of a package with two balls the earlier one is shown. A package
    // without such a thing opens nothing.
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(packageID))
        if (item->packageItemType == type) return ShopUI::ShowProduct(kind, item->itemId);
}

// Currency pages go through Open and may wait for the server's offers, while equipment is pushed
// at once.
void ShopUI::ShowPageOf(const CashShopInfo& product) {
    using CommonDefine::PackageItemType;
    using CommonDefine::ProductType;
    switch (product.productType) {
        case ProductType::Cash: return OpenCashShop();
        case ProductType::Chip: return OpenChipShop();
        case ProductType::Ticket: return OpenTicketShop();
        case ProductType::InGameItem: return OpenPowerShop();
        case ProductType::Diamond: return OpenDiamondShop();
        case ProductType::Stamina: return OpenStaminaShop();
        case ProductType::Special:
        case ProductType::DailyNonPUItem: return OpenSpecialShop();
        // Equipment is sold as a package, so the thing to show has to be found among its contents.
        case ProductType::Ball: return ShowPackage(product.packageItemID, PackageItemType::Ball, EquipTitleType::Ball);
        case ProductType::Pin: return ShowPackage(product.packageItemID, PackageItemType::Pin, EquipTitleType::Pin);
        case ProductType::Lane: return ShowPackage(product.packageItemID, PackageItemType::Lane, EquipTitleType::Lane);
        case ProductType::GroupItem:
            // The group is found by its package, not by the product's own id. If there is none,
            // the player stays where he is.
            if (const auto group = ShopInfoManager::Instance()->GetEquipGroupInfoPackageID(product.packageItemID))
                ShowProduct(*group);
            return;
        default: return;
    }
}

}  // namespace bowling
