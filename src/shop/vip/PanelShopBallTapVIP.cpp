#include "shop/vip/PanelShopBallTapVIP.h"

#include "core/DesignDataLocalization.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/frame/ShopManager.h"
#include "shop/offers/PackageList.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(PanelShopVIPSlot, Component)
COMPONENT(PanelShopBallTapVIP, Component)

using CommonDefine::PackageItemType;

static const std::vector<std::shared_ptr<PackageItemInfo>>& Package(const CashShopInfo& product) {
    return ShopInfoManager::Instance()->GetPackageItemInfos(product.packageItemID);
}

// ---- a period ------------------------------------------------------------------------------------------------------

void PanelShopVIPSlot::OnEnabled() { AccountManager::Changed += Bind<&PanelShopVIPSlot::UpdateButton>(this); }
void PanelShopVIPSlot::OnDisabled() { AccountManager::Changed -= Bind<&PanelShopVIPSlot::UpdateButton>(this); }

void PanelShopVIPSlot::Play(const std::shared_ptr<CashShopInfo>& product, const OnChosen& chosen) {
    m_cashShopInfo = product;
    m_chosen       = chosen;
    labelName->SetText(DesignDataLocalization::Instance()->Get(product->productName));
    btnBuy->SetText(ShopInfoManager::Instance()->GetStoreCost(product->productId, product->price));
    labelBest->SetActive(product->isBestDeal);
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    m_texBallIcon->texture    = balls.IconOf(BallId());
    labelBallName->SetText(balls.NameOf(BallId()));
    UpdateButton();
}

int PanelShopVIPSlot::BallId() const {
    const auto& items = Package(*m_cashShopInfo);
    const auto  ball  = std::ranges::find(items, PackageItemType::Ball, &PackageItemInfo::packageItemType);
    return ball == items.end() ? 0 : (*ball)->itemId;
}

void PanelShopVIPSlot::UpdateButton() {
    if (!m_cashShopInfo) return;
    const SubscribeManager& club    = *SubscribeManager::Instance();
    const bool              isHeld  = club.Active && club.SelectedItem == m_cashShopInfo->subscriptionPeriod;
    const bool              isFree  = m_cashShopInfo->id == ShardConfigInfo::Instance()->VIPMemeberFreeProductID();
    const bool              isTrial = isFree && !club.IsTrial && club.SelectedItem < m_cashShopInfo->subscriptionPeriod;
    if (isHeld && !btnUse->IsSelfActive() && m_chosen) m_chosen(this);  // he has just joined
    btnTrial->SetActive(!club.Active && isTrial);
    btnBuy->SetActive(!club.Active && !isTrial);
    btnUse->SetActive(isHeld);
    btnSoldOut->SetActive(club.Active && !isHeld);
}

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
    const auto& products = ShopInfoManager::Instance()->GetCashShopInfos(CommonDefine::ProductType::SubscribeItem);
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->Owner()->SetActive(i < products.size());
        if (i < products.size()) slots[i]->Play(products[i], Bind<&PanelShopBallTapVIP::OnChosen>(this));
    }
    const int  held = SubscribeManager::Instance()->ProductID();
    const auto first =
        std::ranges::find_if(products, [held](const auto& product) { return held ? product->id == held : product->isBestDeal; });
    if (!products.empty()) OnChosen(slots[first == products.end() ? 0 : static_cast<size_t>(first - products.begin())]);
    packages->Owner()->SetActive(ShopInfoManager::Instance()->NonPUSale);
    packages->Show({CommonDefine::ProductType::DailyNonPUItem});
    list->ResetPosition();
}

static std::string_view IconOf(const PackageItemInfo& item) {
    switch (item.packageItemType) {
        case PackageItemType::Cash: return "cash";
        case PackageItemType::Chip: return "chip";
        case PackageItemType::Ticket: return "ticket";
        case PackageItemType::Diamond: return "gem";
        case PackageItemType::Stamina: return "heart";
        case PackageItemType::InGameItem:
            return item.itemId == static_cast<int>(CommonDefine::InGameItem::NoGutter) ? "shield" : "magnet";
        default: return "gift";
    }
}

/// Each period has its own gifts.
void PanelShopBallTapVIP::OnChosen(PanelShopVIPSlot* chosen) {
    for (const auto& slot : slots) slot->SetChosen(slot == chosen);
    size_t shown = 0;
    for (const auto& item : Package(*chosen->Product())) {
        if (!item->isVIPBonus || shown == gifts.size()) continue;
        const auto& gift = gifts[shown++];
        gift->SetActive(true);
        gift->FindBelow("icon")->Get<Sprite>()->SetSprite(IconOf(*item));
        gift->FindBelow("amount")->Get<Label>()->SetText(Localisation::Get("Number", item->amount));
    }
    for (; shown < gifts.size(); ++shown) gifts[shown]->SetActive(false);
}

}  // namespace bowling
