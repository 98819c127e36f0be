/*
 * Fills the popup that follows a purchase. SetInfo looks up the package item and, by product type,
 * shows one of three groups: a plain amount, a package with a description, or a single piece of
 * equipment. GearOf supplies names and pictures of equipment for the last two. A ball found in a
 * pack is remembered in m_nBallID until the popup closes, when OnDisabled hands it to ShopManager.
 */
#include "shop/currency/PanelPopupPurchasesSuccessItem.h"

#include "core/AssetBundleDefine.h"
#include "core/DesignDataLocalization.h"
#include "core/DownloadAssetManager.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/currency/ProductPictures.h"
#include "shop/frame/ShopManager.h"

namespace bowling {

COMPONENT(PanelPopupPurchasesSuccessItem, UIPopupPanel)

using CommonDefine::PackageItemType;
using CommonDefine::ProductType;

/// How a thing of a package is called, and its picture.
struct Gear {
    std::string              name;
    std::shared_ptr<Texture> icon;
};
// Looks the item up by its kind. An unknown kind or a missing entry leaves the switch and gives an
// empty Gear, whose empty name SetGroupInfo takes as a sign to skip the line.
static Gear GearOf(const PackageItemInfo& item) {
    using namespace AssetBundleDefine;
    const EquipmentInfoManager& all  = *EquipmentInfoManager::Instance();
    const auto                  icon = [](const std::string& pack, const std::string& name) {
        return DownloadAssetManager::Instance()->GetAsset<Texture>(pack, name);
    };
    switch (item.packageItemType) {
        case PackageItemType::Ball:
            if (const auto ball = all.GetBallInfo(item.itemId))
                return {ball->Name(), icon(ball_assetid, BallIconAssetBundleName(ball->assetId))};
            break;
        case PackageItemType::Pin:
            if (const auto pin = all.GetCollectEquipmentInfo(item.itemId))
                return {pin->Name(), icon(pin_assetid, PinIconAssetBundleName(pin->assetId))};
            break;
        case PackageItemType::Lane:
            if (const auto lane = all.GetCollectEquipmentInfo(item.itemId))
                return {lane->Name(), icon(lane_assetid, LaneIconAssetBundleName(lane->assetId))};
            break;
        case PackageItemType::Interior:
            // An interior has a bundle of its own, named by its AssetID, whereas balls, pins and
            // lanes each share one bundle per kind.
            if (const auto interior = all.GetInteriorInfo(item.itemId))
                return {interior->GetName(), icon(interior->AssetID, stage_emblem_name)};
            break;
        default: break;
    }
    return {};
}

void PanelPopupPurchasesSuccessItem::SetInfo(const std::shared_ptr<CashShopInfo>& info, bool bRestore) {
    // Forgets the ball of an earlier purchase; only SetPackInfo sets a new one.
    m_nBallID = -1;
    m_lbITitle->SetKey(bRestore ? "Popup_RestorePurchase_Title" : "Popup_Purchase_Title");
    const auto item = info ? ShopInfoManager::Instance()->GetPackageItemInfo(info->packageItemID) : nullptr;
    // The title is already set here, but the groups stay as they were.
    if (!item) return;
    switch (info->productType) {
        case ProductType::Special:
        // Returning the call's void result ends the switch without a break.
        case ProductType::DailyNonPUItem: return SetPackInfo(*info);
        case ProductType::GroupItem: return SetGroupInfo(*info);
        case ProductType::Ball:
        case ProductType::Pin:
        case ProductType::Lane: return SetEquipItem(*item);
        default: return SetItem(*info, *item);
    }
}

void PanelPopupPurchasesSuccessItem::ShowGroup(const Ref<Object>& group) {
    // Exactly the given group becomes active, so whichever an earlier purchase had shown goes
    // away.
    for (const Ref<Object>& one : {m_goItem, m_goPackageItem, m_EquipItem}) one->SetActive(one.SameAs(group));
}

void PanelPopupPurchasesSuccessItem::SetItem(const CashShopInfo& info, const PackageItemInfo& item) {
    ShowGroup(m_goItem);
    // The flag must still be that of this purchase; PopupUI::OpenPopupPurchasesSuccessItem
    // restores it just before SetInfo.
    m_lbItemCount->SetText(
        PanelShopProductSlot::AmountText(ShopManager::Instance()->m_isPendingOnOffer ? item.EventAmount : item.amount));
    const auto picture = ProductPicture(info.productType, item.iconID);
    m_spItem->SetSprite(picture.empty() ? ProductPicture(ProductType::Chip, item.iconID) : picture);  // all else gives chips
}

void PanelPopupPurchasesSuccessItem::SetPackInfo(const CashShopInfo& info) {
    ShowGroup(m_goPackageItem);
    m_lbPackageName->SetText(DesignDataLocalization::Instance()->Get(info.productName));
    m_lbPackagekDecs->SetText(DesignDataLocalization::Instance()->Get(info.productDesc));
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(info.packageItemID))
        if (item->packageItemType == PackageItemType::Ball && m_nBallID < 0) m_nBallID = item->itemId;
}

void PanelPopupPurchasesSuccessItem::SetGroupInfo(const CashShopInfo& info) {
    ShowGroup(m_goPackageItem);
    m_lbPackageName->SetText(DesignDataLocalization::Instance()->Get(info.productName));
    std::string list;
    // The lines follow this order of kinds, whatever the order within the package.
    for (const auto& [type, colour] :
         {std::pair(PackageItemType::Interior, "Color_Yellow_Code"), std::pair(PackageItemType::Ball, "Color_LightPink_Code"),
          std::pair(PackageItemType::Pin, "Color_Deepyellow_Code"), std::pair(PackageItemType::Lane, "Color_LightBlue_Code")}) {
        std::string name;
        // One name is kept for each kind, so a later item of the same kind replaces an earlier
        // one.
        for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(info.packageItemID))
            if (item->packageItemType == type) name = GearOf(*item).name;
        // The line break goes before each line but the first, so the text neither starts nor ends
        // with one.
        if (!name.empty()) list += (list.empty() ? "" : "\n") + LocalMgr::Get(colour, name);
    }
    m_lbPackagekDecs->SetText(list);
}

void PanelPopupPurchasesSuccessItem::SetEquipItem(const PackageItemInfo& item) {
    ShowGroup(m_EquipItem);
    const Gear gear    = GearOf(item);
    m_texIcon->texture = gear.icon;
    m_labelName->SetText(gear.name);
}

void PanelPopupPurchasesSuccessItem::OnDisabled() {
    // The exchange resets the field while reading it, so closing again does not report the same
    // ball twice. ID 0 counts as a ball; only negative means none.
    if (const int ball = std::exchange(m_nBallID, -1); ball >= 0) ShopManager::Instance()->PurchasedPackageItem(ball);
    // Runs at each closing, with or without a ball.
    ShopManager::Instance()->TellBonus();
}

}  // namespace bowling
