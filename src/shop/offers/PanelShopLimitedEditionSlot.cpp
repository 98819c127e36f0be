/*
 * Shows one package in the list of offers and sells it. Play has to come first: it stores
 * m_cashShopInfo, which the other methods use without checking it. It fills in what stays the same
 * and leaves to Refresh what changes with time. Buy goes to Purchase directly, or by way of a
 * question when the player already owns the ball in the package.
 */
#include "shop/offers/PanelShopLimitedEditionSlot.h"

#include "core/DesignDataLocalization.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/equipment/EquipmentManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/OfferPopup.h"
#include "shop/offers/PanelPopupRepurchase.h"
#include "shop/offers/ShopBanner.h"
#include "ui/PopupUI.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelShopLimitedEditionSlot, Component)

void PanelShopLimitedEditionSlot::Play(const std::shared_ptr<CashShopInfo>& product) {
    m_cashShopInfo                     = product;
    const DesignDataLocalization& text = *DesignDataLocalization::Instance();
    labelName->SetText(text.Get(product->productName));
    labelItemList->SetText(text.Get(product->productDesc));
    btnBuy->SetText(ShopInfoManager::Instance()->GetStoreCost(product->productId, product->price));
    labelSalePercent->SetActive(product->salePercentage > 0);
    labelSalePercent->SetText("-" + LocalMgr::Get("Percent", product->salePercentage));
    spriteRepurchaseIcon->SetSprite(PanelPopupRepurchase::BonusIcon(product->repurchaseBonusType));
    labelRepurchaseCount->SetText("+" + LocalMgr::Get("Number", product->repurchaseBonusValue));

    texShopIcon->Show(product->shopUrl);
    Refresh();
}

bool PanelShopLimitedEditionSlot::Refresh() {
    const ShopInfoManager& shop = *ShopInfoManager::Instance();
    // An ended sale and a sold out product look alike here: the buy button gives way to the other.
    const bool             canBeHad =
        shop.IsInProductRemainTime(m_cashShopInfo->id) && !ShopManager::Instance()->IsSoldOut(m_cashShopInfo->id);
    btnBuy->SetActive(canBeHad);
    btnSoldOut->SetActive(!canBeHad);
    goRepurchaseInfo->SetActive(m_cashShopInfo->isRepurchaseBonus && shop.IsPurchaseBonusTime());

    TimeSpan   left;
    const bool isTimed = m_cashShopInfo->shopSalesPolicy != CommonDefine::ShopSalesPolicy::Always;
    const bool hasEnd  = shop.TryGetProductRemainTime(*m_cashShopInfo, left);
    // The clock needs both a policy other than Always and a known end.
    leftTimeObject->SetActive(isTimed && hasEnd);
    // A package without an end cannot run out, so the slot stays.
    if (!hasEnd) return true;
    const auto seconds = static_cast<int64_t>(left.TotalSeconds());
    // The time was cut to whole seconds, so 0.4 seconds left already count as the end.
    if (seconds <= 0) return false;
    // The label is written only when the whole second changes.
    if (std::exchange(m_lastTotalSec, seconds) == seconds) return true;
    labelLeftTime->SetText(TimeLeft::Clock(left));
    return true;
}

void PanelShopLimitedEditionSlot::Buy() {
    for (const auto& item : ShopInfoManager::Instance()->GetPackageItemInfos(m_cashShopInfo->packageItemID)) {
        if (item->packageItemType != CommonDefine::PackageItemType::Ball) continue;
        // The first ball in the package decides. If it is not yet owned, the search stops and the
        // purchase goes ahead.
        if (!EquipmentManager::Instance()->IsMyBall(item->itemId)) break;
        const auto ball = EquipmentInfoManager::Instance()->GetBallInfo(item->itemId);
        // Purchase is handed over as a callback, and returning here keeps it from running before
        // the question is answered.
        return PopupUI::OpenAlreadyHaveBall(Bind<&PanelShopLimitedEditionSlot::Purchase>(this), {}, ball ? ball->Name() : "");
    }
    Purchase();
}

void PanelShopLimitedEditionSlot::Purchase() { ShopManager::Instance()->Purchase(m_cashShopInfo->id); }

}  // namespace bowling
