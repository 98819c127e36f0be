/*
 * Fills a set's window with its picture and badges and passes clicks on to whoever called Play.
 * The picture is sought again whenever a pack loads while the window is enabled.
 */
#include "shop/equipment/PanelFlagSlot.h"

#include "core/AssetBundleDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/AccountInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Sprite.h"

namespace bowling {

COMPONENT(PanelFlagSlot, Component)

using CommonDefine::BadgeType;

void PanelFlagSlot::OnEnabled() { DownloadAssetManager::PackLoaded += Bind<&PanelFlagSlot::ShowPicture>(this); }
void PanelFlagSlot::OnDisabled() { DownloadAssetManager::PackLoaded -= Bind<&PanelFlagSlot::ShowPicture>(this); }

// The info must not be null, as its badge is read at once. A window always starts out unselected;
// the owner marks the chosen one afterwards.
void PanelFlagSlot::Play(const std::shared_ptr<EquipGroupShopInfo>& info, const OnClickFlag& onClick) {
    m_EquipGroupShopInfo = info;
    m_OnClickFlagSlot    = onClick;
    SetSelectFlag(false);
    m_BadgeNew->SetActive(info->Badge == BadgeType::New);
    m_BadgeHot->SetActive(info->Badge == BadgeType::Hot);
    ShowPicture();
}

void PanelFlagSlot::ShowPicture() {
    // A pack may load before Play has given the window its set.
    if (!m_EquipGroupShopInfo) return;
    if (m_EquipGroupShopInfo->EquipGroupType == CommonDefine::EquipGroupType::Country) {
        m_texFlag->texture = AccountInfoManager::Instance()->LoadFlagTexture(m_EquipGroupShopInfo->ImageID);
        return;
    }
    // An alley's picture is found in steps: the package's things, the interior among them, then
    // that interior's asset. If the interior or its info is missing, the window keeps the texture
    // that it has.
    const auto& things   = ShopInfoManager::Instance()->GetPackageItemInfos(m_EquipGroupShopInfo->PackageItemID);
    const auto  interior = std::ranges::find(things, CommonDefine::PackageItemType::Interior, &PackageItemInfo::packageItemType);
    const auto  alley =
        interior == things.end() ? nullptr : EquipmentInfoManager::Instance()->GetInteriorInfo((*interior)->itemId);
    if (alley)
        m_texFlag->texture =
            DownloadAssetManager::Instance()->GetAsset<Texture>(alley->AssetID, AssetBundleDefine::stage_subcategory_name);
}

}  // namespace bowling
