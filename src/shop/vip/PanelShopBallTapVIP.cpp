/*
 * Shows the membership periods as slots, with the gifts of the chosen one and a list of packages
 * below the same panel. When the panel is enabled, it picks the products, hands each to a slot
 * through Play and chooses one. A slot reports a choice back through the callback it got in Play,
 * and the panel then moves the frame and shows that period's gifts. Slots follow account changes
 * by themselves, so their buttons change without the panel being opened again.
 */
#include "shop/vip/PanelShopBallTapVIP.h"

#include "core/DesignDataLocalization.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/PackageList.h"
#include "shop/vip/MemberGifts.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelShopVIPSlot, Component)
COMPONENT(PanelShopBallTapVIP, Component)

// ---- a period ------------------------------------------------------------------------------------------------------

void PanelShopVIPSlot::OnEnabled() { AccountManager::Changed += Bind<&PanelShopVIPSlot::UpdateButton>(this); }
// Takes back what OnEnabled added, so a slot that is switched off no longer follows the account.
void PanelShopVIPSlot::OnDisabled() { AccountManager::Changed -= Bind<&PanelShopVIPSlot::UpdateButton>(this); }

// The product and the callback must be stored first: BallId reads the one, and UpdateButton may
// call the other before Play returns.
void PanelShopVIPSlot::Play(const std::shared_ptr<CashShopInfo>& product, const OnChosen& chosen) {
    m_cashShopInfo = product;
    m_chosen       = chosen;
    labelName->SetText(DesignDataLocalization::Instance()->Get(product->productName));
    btnBuy->SetText(ShopInfoManager::Instance()->GetStoreCost(product->productId, product->price));
    labelBest->SetActive(product->isBestDeal);
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    m_texBallIcon->texture    = balls.IconOf(BallId());
    balls.ShowEffect(BallId(), m_particleRoot);
    labelBallName->SetText(balls.NameOf(BallId()));
    UpdateButton();
}

int PanelShopVIPSlot::BallId() const {
    const auto& items = ShopInfoManager::Instance()->GetPackageItemInfos(m_cashShopInfo->packageItemID);
    const auto  ball  = std::ranges::find(items, CommonDefine::PackageItemType::Ball, &PackageItemInfo::packageItemType);
    // 0 stands for a package without a ball.
    return ball == items.end() ? 0 : (*ball)->itemId;
}

void PanelShopVIPSlot::UpdateButton() {
    // The account may change after the slot is enabled but before Play has given it a product.
    if (!m_cashShopInfo) return;
    const SubscribeManager& club    = *SubscribeManager::Instance();
    const bool              isHeld  = club.Active && club.SelectedItem == m_cashShopInfo->subscriptionPeriod;
    const bool              isFree  = m_cashShopInfo->id == ShardConfigInfo::Instance()->VIPMemeberFreeProductID();
    // The trial is for the one product the config names, if no trial was used and the period is
    // longer than the one last selected.
    const bool              isTrial = isFree && !club.IsTrial && club.SelectedItem < m_cashShopInfo->subscriptionPeriod;
    // Must come before the buttons are set: btnUse still shows the state of the last call, so this
    // fires when the period becomes held, not on every account change.
    if (isHeld && !btnUse->IsSelfActive() && m_chosen) m_chosen(this);  // he has just joined
    // Exactly one of the four buttons ends up on: trial or buy without a membership, use or sold
    // out with one.
    btnTrial->SetActive(!club.Active && isTrial);
    btnBuy->SetActive(!club.Active && !isTrial);
    btnUse->SetActive(isHeld);
    btnSoldOut->SetActive(club.Active && !isHeld);
}

// If the player has the ball already, the purchase is handed to a popup as its callback instead of
// starting at once.
void PanelShopVIPSlot::OnBuy() {
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    if (balls.IsMine(BallId()))
        PopupUI::OpenAlreadyHaveBall(Bind<&PanelShopVIPSlot::Purchase>(this), {}, balls.NameOf(BallId()));
    else
        Purchase();
}
void PanelShopVIPSlot::Purchase() { ShopManager::Instance()->Purchase(m_cashShopInfo->id); }

// ---- all of them ---------------------------------------------------------------------------------------------------

void PanelShopBallTapVIP::OnEnabled() {
    const int held     = SubscribeManager::Instance()->ProductID();
    auto      products = ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::SubscribeItem);
    // A product taken off display stays for the player who holds it.
    std::erase_if(products, [held](const auto& product) { return !product->isDisplay && product->id != held; });
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Owner()->SetActive(i < products.size());
        if (i < products.size()) slots[i]->Play(products[i], Bind<&PanelShopBallTapVIP::OnChosen>(this));
    }
    // A held product wins over the best deal; a held id of 0 means there is none.
    const auto first =
        std::ranges::find_if(products, [held](const auto& product) { return held ? product->id == held : product->isBestDeal; });
    // With neither found, the first slot is chosen. Products and slots share their index, so the
    // third product is slots[2].
    if (!products.empty()) OnChosen(slots[first == products.end() ? 0 : static_cast<size_t>(first - products.begin())]);
    packages->Owner()->SetActive(ShopInfoManager::Instance()->NonPUSale);
    packages->Show({CommonDefine::ProductType::DailyNonPUItem});
    list->ResetPosition();
}

/// Each period has its own gifts.
void PanelShopBallTapVIP::OnChosen(PanelShopVIPSlot* chosen) {
    for (const auto& slot : slots) slot->SetChosen(slot == chosen);
    gifts->Show(*chosen->Product());
}

}  // namespace bowling
