/*
 * Shows either a ball or a currency product in one popup and starts the purchase that fits.
 * SetProductId clears what the last product left and goes on to SetBall or SetCurrency; Buy then
 * tells the two apart by m_ballShopProductInfo, which is null for a currency. A ball for the
 * game's own money is asked for through OVNetwork and answered in OnBallBought. m_bIsBuyBall
 * carries the outcome to OnDisabled, which passes the ball on to ShopManager.
 */
#include "shop/offers/PanelPopupSpecialOfferNew.h"

#include "core/AssetBundleDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/UILocalizationManager.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "net/game/OVNetwork.h"
#include "shop/currency/PanelShopProductSlot.h"
#include "shop/currency/ProductPictures.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(PanelPopupSpecialOfferNew, OfferPopup)

using CommonDefine::CostType;
using CommonDefine::ProductType;

void PanelPopupSpecialOfferNew::SetProductId(int productId) {
    // 999 is still a currency product, 1000 already a ball.
    const bool isBall     = productId > 999;
    // Both products are dropped before either is filled in. A ball left here would send the
    // purchase of a currency down the ball's way in Buy.
    m_ballShopProductInfo = nullptr;
    product               = nullptr;
    m_bIsBuyBall          = false;
    objBall->SetActive(isBall);
    objCommonChipCash->SetActive(!isBall);
    isBall ? SetBall(productId) : SetCurrency(productId);
}

void PanelPopupSpecialOfferNew::SetBall(int ballId) {
    labelTitle->SetKey("PanelPopupSpecialOfferNew_BallTitle");
    labelDesc->SetKey("PanelPopupSpecialOfferNew_BallDesc");
    m_ballShopProductInfo = ShopInfoManager::Instance()->GetBallProductInfo(ballId);
    const auto ball       = EquipmentInfoManager::Instance()->GetBallInfo(ballId);
    if (!m_ballShopProductInfo || !ball) return;
    const bool isForMoney = m_ballShopProductInfo->buyCostType == CostType::CashPurchase;
    texBallIcon->texture  = DownloadAssetManager::Instance()->GetAsset<Texture>(
        AssetBundleDefine::ball_assetid, AssetBundleDefine::BallIconAssetBundleName(ball->assetId));
    labelBallName->SetText(ball->Name());
    labelBallDesc->SetText(ball->Description());
    btnBuy->SetIcon(CommonDefine::CostIcon(m_ballShopProductInfo->buyCostType));
    // The store's price comes as finished text for its CashShopID; other costs are plain numbers
    // and are formatted here.
    btnBuy->SetText(isForMoney ? ShopInfoManager::Instance()->GetStoreCostForCashID(m_ballShopProductInfo->CashShopID)
                               : LocalMgr::Get("Number", m_ballShopProductInfo->buyCostValue));
}

void PanelPopupSpecialOfferNew::SetCurrency(int productId) {
    // SetBall may have left a cost icon on the button.
    btnBuy->SetIcon("");
    Offer(ShopInfoManager::Instance()->GetCashShopInfo(productId));
    m_isOnOffer     = product && ShopUI::Instance()->IsOnOffer(*product);
    const auto item = product ? ShopInfoManager::Instance()->GetPackageItemInfo(product->packageItemID) : nullptr;
    if (!item) return;
    // There are only two sets of texts. Tickets share that of cash, with keys such as
    // PanelPopupSpecialOfferNew_CashTitle, and other types take that of chips.
    const bool        isCash = product->productType == ProductType::Cash || product->productType == ProductType::Ticket;
    const std::string key    = std::string("PanelPopupSpecialOfferNew_") + (isCash ? "Cash" : "Chip");
    labelTitle->SetKey(key + "Title");
    labelDesc->SetKey(key + "Desc");
    spriteIcon->SetSprite(ProductPicture(product->productType, item->iconID));
    labelBefore->SetText(LocalMgr::Get("Number", item->retailAmount));
    labelAfter->SetText(LocalMgr::Get("Number", m_isOnOffer ? item->EventAmount : item->amount));
    const int percent = PanelShopProductSlot::GetSailNum(*item, PanelShopProductSlot::BonusOf(*item, m_isOnOffer));
    labelSalePercent->SetActive(percent > 0);
    labelSalePercent->SetText("+" + LocalMgr::Get("Percent", percent));
}

/// Its page's offer begins or ends.
void PanelPopupSpecialOfferNew::OnUpdate() {
    // SetCurrency also renews m_isOnOffer, so the popup is filled again once for a change and not
    // on every update.
    if (product && ShopUI::Instance()->IsOnOffer(*product) != m_isOnOffer) SetCurrency(product->id);
}

void PanelPopupSpecialOfferNew::Buy() {
    // The copy keeps the entry alive during the calls below, whatever happens to the member.
    const auto ball = m_ballShopProductInfo;
    if (!ball) return OfferPopup::Buy();
    // Below buyLevel it is the cost of unlocking that must be affordable: with buyLevel 5, level 4
    // is checked against the unlock cost and level 5 against the buying cost.
    const bool isLocked = AccountManager::Instance()->Level < ball->buyLevel;
    const auto type     = isLocked ? ball->unlockCostType : ball->buyCostType;
    // Whoever cannot pay is led to the shop for that currency, and no request goes out.
    if (!ShopManager::CanPay(type, isLocked ? ball->unlockCostValue : ball->buyCostValue)) return ShopUI::OpenShopFor(type);
    if (ball->buyCostType == CostType::CashPurchase) return ShopManager::Instance()->Purchase(ball->CashShopID);
    ShopManager::Instance()->SetCurPopupLevel();
    m_bIsBuyBall = true;
    OVNetwork::Instance()->BuyInGameEquipBallReq(ball->ballId, ball->buyCostType,
                                                 Bind<&PanelPopupSpecialOfferNew::OnBallBought>(this));
    ShopUI::OpenPurchasingPopup();
}

void PanelPopupSpecialOfferNew::OnBallBought(bool isSuccess) {
    // A refusal takes the mark back and leaves the popup open; a success keeps it for OnDisabled.
    m_bIsBuyBall = isSuccess;
    if (isSuccess) OutNow();
}

void PanelPopupSpecialOfferNew::OnDisabled() {
    IsPopup = false;
    OfferPopup::OnDisabled();
    OVNetwork::Instance()->BuyInGameEquipBallDelegate = {};
    // The exchange clears the mark as it is read, so one purchase is passed on once.
    if (std::exchange(m_bIsBuyBall, false) && m_ballShopProductInfo)
        ShopManager::Instance()->PurchasedPackageItem(m_ballShopProductInfo->ballId);
}

}  // namespace bowling
